// A piece of furniture as it stands in the scene: its level can be seen, and it lights up while it is chosen on a page.
#pragma once

#include "base/GameEnums.h"
#include "engine/objects/SceneObject.h"

class Model;

class DepartmentDeviceData
{
public:
    void AddDevice(DepartmentType department, int type, SceneObject& device);
    int DeviceType() const { return _type; }
    int Level() const { return _level; }
    SceneObject* GetDepartmentDevice() const { return _deviceObj.Get(); }
    const std::string& Accent() const { return accent; } // a colour of the palette

    void SetLevel(int level);           // never back; the new model takes over the place of the old one
    void DropIn(float delay = 0) const; // seconds
    bool IsCureDevice() const;          // the machine, which cannot be missed: no marker floats over it
    SceneObject* Copy() const;          // for a page; it goes back to its pool
    void HideDepartmentDevice() const { SetShown(false); }
    void ShowDepartmentDevice() const { SetShown(true); }

    // While the piece is chosen a copy stands in its place and pulses: pale before it is bought, in its own colours afterwards.
    void ShowBuyFlash();
    void ShowLevelUpFlash();
    void HideBuyFlash() const;
    void HideLevelUpFlash() const;
    void HideFlash() const;
    SceneObject* DeviceNoExistFlashObj() const { return _deviceNoExistFlashObj.Get(); } // the pale one
    SceneObject* DeviceExistFlashObj() const { return _deviceExistFlashObj.Get(); }

private:
    void SetShown(bool shows) const;
    void Dress(const SceneObject& piece) const; // in the colour of its room, at its level
    SceneObject* Load(const std::string& model, SceneObject& old) const;
    void ShowFlash(Ref<SceneObject>& flash, const char* material);

    Ref<SceneObject> _deviceObj, _deviceExistFlashObj, _deviceNoExistFlashObj;
    Ref<Model> meshRendererDevice; // of the piece that stood there first; later ones are hidden whole
    int _type = 0;                 // of the furniture, within its department
    int _level = 1;                // that is shown
    DepartmentType _departmentType{};
    std::string accent;
    int flashLevel = 0; // of the piece that the copies were made of
};
