/*
 * Fills the collection's detail pages from the IllustrateInfo they are shown with. Refresh sets
 * the texts, then leaves the upper part to the page's own ShowModel; its answer decides whether
 * the raw image or the flat icon is seen. What ShowModel puts on a stage stays there until Hide,
 * which therefore has to undo it.
 */
#include "progression/collection/UIIllustrateDetails.h"

#include "core/CSUtils.h"
#include "core/LanguageMgr.h"
#include "core/ResourceMgr.h"
#include "engine/animation/StageCamera.h"
#include "engine/ui/Widgets.h"
#include "hospital/UI3DModelMgr.h"
#include "hospital/departments/DepartmentDataMgr.h"
#include "progression/collection/IllustrateMgr.h"
#include "ui/UIManager.h"

static const NamedPage<UIIllustrateDetails> personPage;
static const NamedPage<UIIllustrateDepartmentDetails> departmentPage;

void EntryDetails::Refresh()
{
    UIBase::Refresh();
    const IllustrateInfo* const entry = m_pageData.As<IllustrateInfo>();
    // Without an entry the widgets keep what they held before.
    if (!entry)
        return;
    TextExtension::SetText(RegistCompent<Label>("bgImage/txt_title"), entry->TitleText);
    TextExtension::SetText(RegistCompent<Label>("bgImage/base/txt_info"), entry->InfoText);
    RawImage& view = *RegistCompent<RawImage>("bgImage/img_bg/img_model");
    SceneObject& icon = *gameObject->FindChild("img_icon");
    const bool hasModel = ShowModel(*entry, view);
    view.Object().SetActive(hasModel);
    icon.SetActive(!hasModel);
    if (!hasModel)
        icon.Get<Image>()->SetSprite(ResourceMgr::GetInstance().LoadSprite(AtlasType::furniture, entry->IconPath));
}

// ---- A patient, or one of the staff -----------------------------------------------------------------------------------------

bool UIIllustrateDetails::ShowModel(const IllustrateInfo& entry, RawImage& view)
{
    SceneObject& skills = *gameObject->Find("bgImage/node_skills");
    skills.SetActive(entry.RoleType != RoleType::Patient);
    // A staff entry with a config id above zero shows the node with its children switched off; an
    // id of 0 switches them on.
    for (SceneObject* skill : skills.Children())
        skill->SetActive(entry.StaffConfigID <= 0);
    RegistCompent<Image>("bgImage/txt_gender/img_gender")
        ->SetSprite("main", entry.RoleSex == RoleSex::Man ? "h_collection_4" : "h_collection_5");
    if (entry.ModelConfigID.empty())
        return false;
    // Set before the camera is known: even when this returns false for want of one, Hide still has
    // to take the model down.
    hasStage = true;
    UI3DModelMgr& models = UI3DModelMgr::GetInstance();
    models.Show3DModel(CSUtils::Str2Int(entry.ModelConfigID));
    StageCamera* const camera = models.GetStageCamera();
    // The picture is asked for in pixels: 200 units at 2 pixels per unit make 400.
    if (camera)
        view.picture = camera->PictureOf(view.Get<UiRect>()->Size() * RootCanvas::Get()->PixelsPerUnit());
    return camera;
}

void UIIllustrateDetails::Hide()
{
    UIBase::Hide();
    // The exchange clears the flag, so a second Hide, or one after an entry without a model,
    // leaves the shared model manager alone.
    if (std::exchange(hasStage, false))
        UI3DModelMgr::GetInstance().Hide();
}

// ---- A department -----------------------------------------------------------------------------------------------------------

bool UIIllustrateDepartmentDetails::ShowModel(const IllustrateInfo& entry, RawImage& view)
{
    // The title's text key doubles as the config name by which the department is found.
    return stage.Show(DepartmentDataMgr::GetDepartmentTypeWithConfigName(entry.TitleText), view);
}

void UIIllustrateDepartmentDetails::Hide()
{
    UIBase::Hide();
    stage.Hide();
}
