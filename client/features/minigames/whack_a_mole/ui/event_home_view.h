/*
 * Declares the main screen as the implementation of IEventHomeView, so that the game's logic can
 * drive it without knowing its widgets. Short requests are forwarded inline to the child views,
 * and the rest are in the source file. Control comes back through the interface's events, raised
 * by button clicks or when a popup is hidden. State kept here is small: the popup that is open,
 * and whether a stage or the map is shown.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/features/minigames/whack_a_mole/event_home_view.h"
#include "client/features/minigames/whack_a_mole/ui/celebrate_view.h"
#include "client/features/minigames/whack_a_mole/ui/event_counters.h"
#include "client/features/minigames/whack_a_mole/ui/event_popup.h"
#include "client/features/minigames/whack_a_mole/ui/hammer_shop_view.h"
#include "client/features/minigames/whack_a_mole/ui/map_progress_view.h"
#include "client/features/minigames/whack_a_mole/ui/mole_game_view.h"
#include "client/features/minigames/whack_a_mole/ui/mole_welcome_view.h"
#include "client/features/minigames/whack_a_mole/ui/rewards_presentation_view.h"
#include "client/features/minigames/whack_a_mole/ui/stage_back_popup_view.h"
#include "client/features/minigames/whack_a_mole/ui/wheel_popup_views.h"

namespace qs::whack_a_mole {

class EventHomeView final : public Component, public IEventHomeView {
 public:
  Ref<GameObject> InteractionBlocker{"_interactionBlocker"};  // catches all touches while it is shown
  Ref<MapProgressView> Map{"_mapProgressView"};
  Ref<MoleGameView> Game{"_gameView"};
  Ref<MilestoneMultiProgressBar> MilestoneBar{"_milestoneMultiProgressBar"};
  Ref<HammerCountView> HammerCount{"_collectibleCountView"};
  Ref<HammerGoalView> HammerGoal{"_betView"};
  Ref<EventTimerView> Timer{"_timer"};
  Ref<Button> InfoButton{"_buttonInfo"};
  Ref<Button> QuitButton{"_buttonQuitEvent"};  // leads from a stage to the map, and from there out of the event
  Ref<Button> ShopButton{"_buttonShop"};
  // Seconds between the request for the welcome popup and the first attempt to open it.
  Setting<float> WelcomeSetupDelay{"_welcomeSetupDelay", 0.5f};

  // Popups are created under this canvas and take over its sorting layer.
  Ref<Canvas> PopupCanvas{"_canvasPopup"};
  TemplateRef<SimplePopupView> InfoPopup{"_infoView"};
  TemplateRef<SimplePopupView> SpinToWinPopup{"_spinToWinView"};
  TemplateRef<SimplePopupView> MoleStopSuccessPopup{"_moleStopSuccess"};
  TemplateRef<SimplePopupView> PurchaseSuccessPopup{"_purchaseSuccess"};
  TemplateRef<SimplePopupView> ReplayPopup{"_replayView"};
  // Opened through OpenExit, as is EndEventPopup, so hiding either one asks to close the event.
  TemplateRef<SimplePopupView> ErrorPopup{"_oopsView"};
  TemplateRef<SimplePopupView> EndEventPopup{"_defaultView"};
  // Has its own class because its buttons lead to the shop or out of the event.
  TemplateRef<WarningPopupView> WarningPopup{"_warningView"};
  TemplateRef<MoleWelcomeView> WelcomePopup{"_welcomeView"};
  TemplateRef<RewardsPresentationView> RewardsPresentationPopup{"_rewardsPresentationView"};
  TemplateRef<CelebrateView> CelebratePopup{"_celebratePopup"};
  TemplateRef<StageBackPopupView> StageBackPopup{"_molePopupView"};
  TemplateRef<MoleWheelPopupView> FortuneWheelPopup{"_fortunWheelPopupView"};  // templates use this spelling
  TemplateRef<WheelPrizePopupView> WheelRewardPopup{"_rewardView"};
  TemplateRef<HammerShopView> ShopPopup{"_shopView"};

  void SetState(const HomeState& state) override;
  void ShowMap() override;
  void ShowMoleGame(const std::vector<MoleConfig>& moles, int stage) override;
  void HitMole(int index) override { Game->HitMole(index); }
  // Affects the moles alone; SetViewInteractable covers the whole screen.
  void SetAllMoleInteraction(bool isInteractable) override { Game->SetInteraction(isInteractable); }
  // The sense is inverted: the blocker is active while the view must not react.
  void SetViewInteractable(bool isInteractable) override { InteractionBlocker->SetActive(!isInteractable); }

  void SetSecondsLeft(std::int64_t secondsLeft) override { Timer->SetTimeRemaining(secondsLeft); }
  // Counts as ended slightly early: with 1.5 seconds left this is already true, with 3 it is not.
  bool HasEventEnded() const override { return Timer->EndsWithin(TimeSpan::FromSeconds(2)); }
  void SetHammersCount(int count, int maxCount, bool updateImmediately) override;
  // Changes the goal's message and minimum bet but leaves the progress bar alone; SetState updates
  // both.
  void SetMissionGoal(const MissionGoal& goal) override { HammerGoal->SetGoal(goal); }
  void AddProgressToMilestoneProgressBar() override { MilestoneBar->AddProgress(); }

  // Returns at once; the popup appears later, from the routine.
  void StartWelcomeSetup(int freeHammers, int newHammers) override { StartRoutine(Welcome(freeHammers, newHammers)); }
  void ShowCelebratePopup(const CelebratePopupData& data) override;
  void ShowRewardsPresentationPopup(const std::string& title, const std::vector<PresentedReward>& rewards) override;
  // These one-line popups take no data, so the result of OpenUntilHidden is not needed and a
  // request made while another popup is open is dropped.
  void ShowSpinToWinPopup() override { OpenUntilHidden(SpinToWinPopup, &SpinToWinPopupClosed); }
  void ShowFortuneWheelPopup(const minigames::FortuneWheel& prizes) override;
  void ShowWheelRewardPopup(std::int64_t coins) override;
  void ShowStageBackPopup(const std::string& price) override;
  void ShowMoleStopSuccessPopup() override { OpenUntilHidden(MoleStopSuccessPopup); }
  void ShowShopPopup(const std::vector<ShopProduct>& packs) override;
  void ShowPurchaseSuccessPopup() override { OpenUntilHidden(PurchaseSuccessPopup); }
  void ShowWarningPopup() override;
  void ShowReplayPopup() override { OpenUntilHidden(ReplayPopup, &ReplayPopupClosed); }
  void ShowEndEventPopup() override;
  void ShowErrorPopup() override { OpenExit(ErrorPopup); }

 private:
  void OnCreated() override;
  // Changes which bars are visible and what the quit button does, but does not show or hide the
  // mole game; the callers do that.
  void SwitchToStage(bool isInStage);
  // Waits for the delay and then for the popup place to be free, so unlike the other requests this
  // one is postponed, not dropped.
  Routine Welcome(int freeHammers, int newHammers);
  void EnableButtons(bool isEnabled);

  // Return null while another popup is open.
  template <class Popup>
  Popup* Open(const TemplateRef<Popup>& original);
  // The popup closes when it is hidden, and then the event is raised.
  template <class Popup>
  Popup* OpenUntilHidden(const TemplateRef<Popup>& original, Event<>* closed = nullptr);
  // The popup leads out of the event, and stays until that has closed.
  SimplePopupView* OpenExit(const TemplateRef<SimplePopupView>& original);
  // Destroys the popup directly, without playing its hiding animation or raising its Hidden event.
  void ClosePopup();

  // The one open popup, or null. Open refuses to work while it is set, so each popup that should
  // make way for another must end in ClosePopup.
  Handle<GameObject> _popup;
  // Decides whether the quit button leads to the map or out of the event. It starts as false,
  // which stands for the map.
  bool _isInStage = false;
};

}  // namespace qs::whack_a_mole
