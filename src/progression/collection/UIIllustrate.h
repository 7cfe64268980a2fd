// The pages of the collection book: three tabs, and a card for each patient and department.
#pragma once

#include "progression/collection/IllustrateMgr.h"
#include "ui/ItemCell.h"
#include "ui/UIBase.h"

#include <array>

class Image;
class Label;
class ScrollPage;
class VerticalScrollMove;
struct SpriteData;

class UIIllustrate : public UIBase
{
public:
    IllustrateType GetIllustrateType() const { return illustrateType; }

protected:
    void RegisterComponents() override;
    void RegisterEvents() override;
    void OnFirstShow() override;
    void Refresh() override;

private:
    void SetIllustrateType(IllustrateType type);
    void UpdateLists();
    void OnUpdateRedDotState(const Payload& payload);

    Ref<VerticalScrollMove> m_PatientList, m_DepartmentList; // the page of the staff between them is a picture
    Ref<ScrollPage> m_scrollPage;
    std::array<Ref<Button>, 3> tabs; // by IllustrateType
    IllustrateType illustrateType = IllustrateType::Null;
};

class IllustratePatientCell : public ItemCell
{
public:
    void Init(SceneObject& go) override;
    void updateItem(int index) override;

protected:
    virtual void UpdateItemCell();
    virtual void OpenUIIllustrateDetails();
    void Show(std::shared_ptr<const SpriteData> picture, const std::string& name);

    std::string configID;

private:
    void OnBtnClickMe();

    Ref<Image> m_icon;
    Ref<Label> m_txtDesc;
    Ref<SceneObject> m_redDot, lockIcon;
};

// Nobody of the staff is ever collected, so the book has no list of these.
class IllustrateStaffCell : public IllustratePatientCell
{
protected:
    void UpdateItemCell() override {}
    void OpenUIIllustrateDetails() override { IllustrateMgr::GetInstance().ShowDoctorDetails(configID); }
};

class IllustrateDepartmentCell : public IllustratePatientCell
{
protected:
    void UpdateItemCell() override;
    void OpenUIIllustrateDetails() override;
};
