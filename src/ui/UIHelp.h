// Pages that only want to be read, and closed again.
#pragma once

#include "ui/UIBase.h"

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
        RegistBtnAndClick(
            "btn_close", [this](const std::string&) { CloseMe(); }, false);
    }
};

class UIDiseaseDetails : public UIBase
{
protected:
    void OnTouchUp(SceneObject&) override { CloseMe(); } // anywhere
};
