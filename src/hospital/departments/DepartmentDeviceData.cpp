/*
 * Ties one piece of furniture to its object in the scene and keeps its look in step with its
 * level. AddDevice must come first, since it supplies the object, the accent and level 1 on which
 * the rest builds. SetLevel swaps models and dresses them, while the flash methods keep up to two
 * highlighted copies that are made on demand, reused at the same level and switched on and off.
 */
#include "hospital/departments/DepartmentDeviceData.h"

#include "core/CSUtils.h"
#include "core/ResourceMgr.h"
#include "engine/animation/Model.h"
#include "hospital/departments/DepartmentMgr.h"
#include "hospital/departments/FurnitureConfigDataMgr.h"
#include "hospital/shop/FurnitureItemLevelUPTipMgr.h"

void DepartmentDeviceData::AddDevice(DepartmentType department, int type, SceneObject& device)
{
    _deviceObj = device;
    meshRendererDevice = device.Get<Model>();
    _type = type;
    _level = 1;
    _departmentType = department;
    if (const Model* const model = device.GetBelow<Model>())
        accent = model->Accent();
}

// ---- Levels --------------------------------------------------------------------------------------------------------------

void DepartmentDeviceData::Dress(const SceneObject& piece) const
{
    for (Model* model : piece.AllBelow<Model>())
    {
        model->SetAccent(accent);
        model->SetLevel(_level);
        model->SetVisible(true);
    }
}

SceneObject* DepartmentDeviceData::Load(const std::string& model, SceneObject& old) const
{
    SceneObject* const made = ResourceMgr::GetInstance().LoadPrefabFromRes(ResourceMgr::SceneOtherPath + model);
    if (!made)
        return nullptr; // the old one stays
    // The parent is read from the old piece, so its destruction comes last; afterwards the caller
    // may use only the returned object.
    made->SetParent(old.Parent());
    CSUtils::GameObjectCopyData(*made, old);
    old.Destroy();
    return made;
}

void DepartmentDeviceData::SetLevel(int level)
{
    const auto* const row =
        FurnitureConfigDataMgr::GetInstance().GetDepartmentFurnitureLevelupCell(_departmentType, _type, level);
    if (level <= _level || !row || !_deviceObj)
        return;
    // Set before any model is loaded, because Dress reads it. If loading fails, the old model
    // stays but still gets the new level.
    _level = level;
    const std::string model = row->model;
    if (_deviceObj->Name().find("group") != std::string::npos)
    {
        // Walks a copy of the list, because Load destroys children and adds others. With model
        // "bed_2" a child "bed_2" stays, "bed_1" is replaced, and the name "bed_2group" leads the
        // next level here again.
        for (SceneObject* piece : std::vector(_deviceObj->Children()))
            if (model.find(piece->Name()) == std::string::npos)
                Load(model, *piece);
        _deviceObj->SetName(model + "group");
    }
    else if (_deviceObj->Name() != model)
        if (SceneObject* const made = Load(model, *_deviceObj))
            _deviceObj = made;
    Dress(*_deviceObj);
}

void DepartmentDeviceData::DropIn(float delay) const
{
    for (Model* model : _deviceObj->AllBelow<Model>())
        model->DropIn(delay);
}

bool DepartmentDeviceData::IsCureDevice() const
{
    const auto* const row = FurnitureConfigDataMgr::GetInstance().GetDepartmentFurnitureLevelupCell(_departmentType, _type, 1);
    return row && row->img == "qm_lvup_main";
}

SceneObject* DepartmentDeviceData::Copy() const
{
    SceneObject* const copy = _deviceObj ? ResourceMgr::GetInstance().Instantiate(*_deviceObj) : nullptr;
    if (copy)
        Dress(*copy); // the pool may have made it when the room was poorer
    return copy;
}

// ---- Chosen on a page ----------------------------------------------------------------------------------------------------

void DepartmentDeviceData::SetShown(bool shows) const
{
    // Hiding the model alone leaves the object active, so its Animator can go on leading the
    // highlighted copy.
    if (meshRendererDevice)
        meshRendererDevice->SetVisible(shows);
    else if (_deviceObj)
        _deviceObj->SetActive(shows);
}

void DepartmentDeviceData::ShowFlash(Ref<SceneObject>& flash, const char* material)
{
    // A copy shows the model of the level it was made at: flashLevel 1 with _level 2 forces a new
    // one.
    if (flash && flashLevel != _level)
    {
        flash->Destroy();
        flash = nullptr;
    }
    if (!flash)
        flash = DepartmentMgr::CopyFurniture(*_deviceObj, material);
    flashLevel = _level;
    flash->SetActive(true);
    if (!IsCureDevice())
        FurnitureItemLevelUPTipMgr::GetInstance().SetFurnitureItemPos(flash->Position());
}

void DepartmentDeviceData::ShowBuyFlash()
{
    if (_deviceObj)
        ShowFlash(_deviceNoExistFlashObj, "Material/BuyFurniture");
}

void DepartmentDeviceData::ShowLevelUpFlash()
{
    if (!_deviceObj)
        return;
    // Hiding the flashes can make the real piece visible again, so the piece itself is hidden
    // last.
    HideFlash();
    ShowFlash(_deviceExistFlashObj, "Material/FurnitureLevelup");
    HideDepartmentDevice();
}

void DepartmentDeviceData::HideBuyFlash() const
{
    if (_deviceNoExistFlashObj)
        _deviceNoExistFlashObj->SetActive(false);
}

void DepartmentDeviceData::HideLevelUpFlash() const
{
    // Without an active copy nothing was hidden, and showing the piece could reveal furniture that
    // is not owned.
    if (!_deviceExistFlashObj || !_deviceExistFlashObj->IsActiveSelf())
        return;
    _deviceExistFlashObj->SetActive(false);
    ShowDepartmentDevice();
}

void DepartmentDeviceData::HideFlash() const
{
    HideBuyFlash();
    HideLevelUpFlash();
}
