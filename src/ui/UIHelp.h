// Pages that only want to be read, and closed again.
#pragma once

#include "base/GameEnums.h"
#include "ui/UIBase.h"

class Image;
class Label;

class UIHelp : public UIBase
{
};

class UIProject : public UIBase
{
};

class UISurgeryMain : public UIBase
{
protected:
    void RegisterComponents() override
    {
        RegistViewBtnAndClick("btn_close", [this](const std::string&) { CloseMe(); });
    }
};

// What a department treats. Shown with the department; everything on it comes with the page itself.
class UIDiseaseDetails : public UIBase
{
protected:
    void RegisterComponents() override;
    void Refresh() override;
    void OnTouchUp(SceneObject&) override { CloseMe(); } // anywhere

private:
    Ref<Label> m_titleText, m_infoText;
    Ref<Image> m_icon;
    DepartmentType m_departType = DepartmentType::Unkown;
};
