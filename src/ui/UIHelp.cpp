/*
 * Makes four reading pages known to UIManager by class name, and fetches the widgets and the
 * department of the one that needs them.
 */
#include "ui/UIHelp.h"

#include "engine/ui/Widgets.h"
#include "ui/UIManager.h"

static const NamedPage<UIHelp> help;
static const NamedPage<UIProject> project;
static const NamedPage<UISurgeryMain> surgery;
static const NamedPage<UIDiseaseDetails> diseaseDetails;

void UIDiseaseDetails::RegisterComponents()
{
    UIBase::RegisterComponents();
    m_titleText = RegistCompent<Label>("bgImage/txt_title");
    m_infoText = RegistCompent<Label>("bgImage/txt_info");
    m_icon = RegistCompent<Image>("bgImage/img_icon");
}

void UIDiseaseDetails::Refresh()
{
    UIBase::Refresh();
    // Without a department in the data, the one already held stays.
    if (const DepartmentType* department = m_pageData.As<DepartmentType>())
        m_departType = *department;
}
