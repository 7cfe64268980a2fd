// One entry of the collection book: its name, its story, and the patient or the department itself on a small stage.
#pragma once

#include "hospital/shop/DepartmentStage.h"
#include "ui/UIBase.h"

class RawImage;
struct IllustrateInfo;

// Shown with an IllustrateInfo.
class EntryDetails : public UIBase
{
protected:
    void Refresh() override;
    virtual bool ShowModel(const IllustrateInfo& entry, RawImage& view) = 0; // false: its picture stands there instead
};

class UIIllustrateDetails : public EntryDetails
{
public:
    void Hide() override;

protected:
    bool ShowModel(const IllustrateInfo& entry, RawImage& view) override;

private:
    bool hasStage = false;
};

class UIIllustrateDepartmentDetails : public EntryDetails
{
public:
    void Hide() override;

protected:
    bool ShowModel(const IllustrateInfo& entry, RawImage& view) override;

private:
    DepartmentStage stage;
};
