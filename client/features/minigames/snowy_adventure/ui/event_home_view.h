#pragma once

#include "client/features/minigames/snowy_adventure/event_home_view.h"
#include "client/features/minigames/snowy_adventure/ui/character_view.h"
#include "client/features/minigames/snowy_adventure/ui/event_popups.h"
#include "client/features/minigames/snowy_adventure/ui/overlay_view.h"

namespace qs::snowy_adventure {

// The event's whole screen. It opens the popups, over an underlay that keeps the player from everything below.
class EventHomeView final : public Component, public IEventHomeView {
 public:
  Ref<SnowyAdventureOverlayView> Overlay{"_overlayView"};
  Ref<CharacterView> Character{"_characterView"};
  Ref<BackstageView> Backstage{"_backstageView"};
  Ref<GameObject> Underlay{"_underlay"};

  TemplateRef<WelcomeView> WelcomePopup{"_welcomeView"};
  TemplateRef<CandyShopView> ShopPopup{"_shopView"};
  TemplateRef<InfoView> InfoPopup{"_infoView"};
  TemplateRef<WarningView> WarningPopup{"_warningView"};
  TemplateRef<ResetScenePopupView> ResetScenePopup{"_resetSceneView"};
  Ref<ResetPopupView> ResetPopup{"_resetView"};
  Ref<DefaultView> EndedPopup{"_defaultView"};
  Ref<CelebratePopupManager> CelebratePopups{"_celebratePopupManager"};
  Ref<RewardPopupManager> RewardPopups{"_rewardPopupManager"};

  void SetState(const HomeState& state) override;
  void SetCandyBalance(std::int64_t quantity) override { Overlay->SetCandyBalance(quantity); }
  void SetDailyRewardTimerData(std::optional<std::int64_t> timeRemaining) override;
  void EnableAllButtons() override { Overlay->EnableAllButtons(); }
  void DisableAllButtons() override { Overlay->DisableAllButtons(); }
  void ShowCelebratePopup(std::int64_t candies, bool isDailyBonus) override;
  void ShowWheelPopup(const StageConfig& stage) override;
  void ShowResetPopup() override;
  void ShowEndedPopup() override;
  void ResetMilestone() override { Overlay->ResetMilestone(); }
  void ShowFirstStage() override;
  bool HasEventEnded() const override { return Overlay->EventTimer->HasEnded(); }

 private:
  void OnCreated() override;
  void OnStart() override;

  void FillScreen();
  bool IsPopupOpen() const;
  void ShowUnderlay();
  void HideUnderlay();  // unless there is another popup, which a late answer of the server can open
  // Creates a popup that takes the place of the last one.
  template <class Popup>
  Popup& Open(const TemplateRef<Popup>& original);
  void RemovePopup();
  void ClosePopup();

  void OpenShop();
  void OpenInfo();
  void OpenWarning();
  // If the stage's time has run out. It waits until no other popup is open and the player has his rewards.
  void OpenResetScene();
  void ShowReward();

  void OnDailyRewardPressed();
  void OnCelebrateClosed(bool isDailyBonus);
  void OnWheelRewardClosed();
  void OnGrown();

  HomeState _state;
  Handle<GameObject> _popup;
  bool _isGrowing = false;  // the character, after the wheel's reward
};

}  // namespace qs::snowy_adventure
