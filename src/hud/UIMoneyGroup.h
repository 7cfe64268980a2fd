// The bar along the top of the screen: money, level and scores, and how long it takes until the next patient comes.
#pragma once

#include "ui/TopBar.h"

class Image;
class Label;
class RunningNumText;
class Slider;
class TweenSlider;

// Lent to the page that wants it, and always open. The hospital's patients come from here: one each time the bar is full.
class UIMoneyGroup : public TopBar
{
public:
    bool AttachToPage(const std::string& pageName) override;
    void DetachFromPage(const std::string& pageName) override;
    void UpdateAutoCreateRoleInterval(); // after every change of what makes patients come sooner
    Slider* PromoSlider() const { return m_promoSlider.Get(); }

    // A face or a leaf flies to its score; the callback gets the picture.
    using Arrived = std::function<void(SceneObject& icon)>;
    void ShowHappyIconFlyAction(int change, Arrived callback = {});
    void ShowCleanIconFlyAction(Arrived callback = {});

protected:
    void RegisterComponents() override;
    void RegisterEvents() override;
    void Refresh() override;
    void Tick() override;        // some come, or set out, without news of their own
    void SetParent() override {} // it lies where its host lies

private:
    void RegisterTips();
    std::string LevelTip() const;
    void FlyIcon(Image& icon, const Image& target, Arrived callback);

    // ---- What it shows --------------------------------------------------------------------------------------------------
    void UpdateMoney(const Payload& = {});
    void UpdateLevel(const Payload& = {});
    void UpdateClean(const Payload& = {});
    void UpdateHappy();
    void UpdatePatients();

    // ---- Who comes ------------------------------------------------------------------------------------------------------
    void CheckNewUser();
    void AutoCreatePatient();
    void FillPromoSlider(float seconds);
    void OnPatientComes(const Payload&);
    void OnRecyclePatient(const Payload&);
    void OnUpdateDepartmentPowerUp(const Payload& payload);
    void OnStartCreatePatient(const Payload&);
    void OnPauseCreatePatient(const Payload&) { m_isPausePromote = true; }
    void OnStartAutoClick(const Payload&);
    void OnStopAutoClick(const Payload&);

    // ---- What follows from a change ---------------------------------------------------------------------------------------
    void OnCurePatient(const Payload&);
    void OnHappyChanged(const Payload& payload);
    void OnStarChanged(const Payload&);

    Ref<RunningNumText> m_gold, m_diamond;
    Ref<Label> m_txt_patients, m_txt_level, m_txt_happy, m_txt_clean, m_promoteText, m_txt_auto;
    Ref<Image> m_patientIcon, m_happy_icon, m_clean_icon, m_icon_good, m_icon_no, m_icon_leaf;
    Ref<Slider> m_promoSlider;
    Ref<TweenSlider> m_tweenSlider, m_slider_level;
    Vec3 m_originPatientIconPos{0};
    std::vector<std::string> m_attachStack; // pages that wanted it, the present one last
    bool m_autoRunning = false;             // patients come until the hospital is full
    bool m_isPausePromote = true;           // also until the first patient is asked for
    float m_autoCreateRoleInterval = 0;     // seconds; 0 until it is first worked out
};
