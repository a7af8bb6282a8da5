/*
 * Connects the event's screen to its game: taps and timers become the events that the game listens
 * to, and the game's calls become popups and animations. Popups made from templates live one at a
 * time in _popup, while the others stay in the scene, and the underlay is shown behind both. A
 * copy of the last state is kept in _state and decides what may open. The offer to reset a stage
 * gives way to all else, so it is tried again whenever a popup closes or the character has grown.
 */
#include "client/features/minigames/snowy_adventure/ui/event_home_view.h"

#include <algorithm>
#include <utility>

#include "api/payments/records.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"

namespace qs::snowy_adventure {
namespace {

const liveops::EventGame<EventHomeView> kSnowyAdventure(StartGame);

}  // namespace

void EventHomeView::OnCreated() {
  Overlay->CloseButton->Clicked += {this, [this] { CloseEventRequested(); }};
  Overlay->ShopButton->Clicked += {this, &EventHomeView::OpenShop};
  Overlay->InfoButton->Clicked += {this, &EventHomeView::OpenInfo};
  Overlay->CandyThrown += {this, [this] { Character->Happy(); }};
  Overlay->DailyRewardTimer->CollectDailyRewardButtonPressed += {this, &EventHomeView::OnDailyRewardPressed};
  Overlay->TradeCandies += {this, [this](int candies) { TradeCandy(candies); }};
  Overlay->ResetSceneTimer->ShowResetScenePopup += {this, &EventHomeView::OpenResetScene};
  Overlay->ShowWarningPopup += {this, &EventHomeView::OpenWarning};
  Overlay->ShowEndedPopup += {this, &EventHomeView::ShowEndedPopup};
  Overlay->MilestoneAnimationFinished += {this, &EventHomeView::ShowReward};
  Overlay->WheelShown += {this, &EventHomeView::ShowUnderlay};
  Overlay->Manager->WheelSpun += {this, &EventHomeView::ShowReward};
  Overlay->Manager->WheelClosed += {this, &EventHomeView::ClosePopup};

  CelebratePopups->CelebrateCandyPopupClosed += {this, &EventHomeView::OnCelebrateClosed};
  RewardPopups->MilestoneRewardClosed += {this, [this] {
                                            CollectReward();
                                            HideUnderlay();
                                          }};
  RewardPopups->WheelRewardClosed += {this, &EventHomeView::OnWheelRewardClosed};
  Character->Upgraded += {this, &EventHomeView::OnGrown};
  Backstage->Upgraded += {this, [this] { Overlay->ShowStageCounter(); }};
  ResetPopup->ResetButtonPressed += {this, [this] {
                                       // The time can run out while the popup is open, so it is
                                       // checked at the press. The same holds for the shop and the
                                       // stage reset.
                                       if (Overlay->EventTimer->IsTooLate()) return ShowEndedPopup();
                                       HideUnderlay();
                                       ResetButtonPressed();
                                     }};
  EndedPopup->Hidden += {this, [this] { CloseEventRequested(); }};

  FillScreen();
  Platform::Get<IScreen>().Changed += {this, &EventHomeView::FillScreen};
}

// Fills a screen that is narrower than 16:9, at the cost of the sides. All buttons are within the middle 4:3, which
// stay visible on every screen.
void EventHomeView::FillScreen() {
  constexpr float kWide = 16.0f / 9;
  constexpr float kNarrow = 4.0f / 3;
  const Vector2 screen = Platform::Get<IScreen>().Size();
  // A 4:3 screen gives a scale of 1.33 and a 16:10 screen 1.11. Wider than 16:9 stays at 1, and
  // narrower than 4:3 grows no further, which keeps the buttons on screen.
  const float scale = kWide / std::clamp(screen.X / screen.Y, kNarrow, kWide);
  Rect().SetLocalScale({scale, scale, 1});
}

void EventHomeView::OnStart() {
  if (_state.FirstOpen) {
    auto& welcome = Open(WelcomePopup);
    welcome.Hidden += {this, [this] {
                         // Closing comes first, since it enables the buttons and hides the
                         // underlay, which the celebration then needs the other way round.
                         ClosePopup();
                         if (_state.HasUncollectedCandy) CelebrateNewCandy();
                       }};
  } else if (_state.HasUncollectedCandy) {
    CelebrateNewCandy();
  } else if (!Underlay->IsActive()) {
    Overlay->ShowTimersBubbles();
  }
  // SetState leaves the character alone, so that it can grow into a new stage with an animation.
  // Its look at the start is therefore set here, counted from 0.
  Character->SetStage(_state.Stage.StageNumber - 1);
}

void EventHomeView::SetState(const HomeState& state) {
  _state = state;
  Backstage->Idle(state.ActiveSceneIndex);
  Overlay->SetState(state);
  // While the character grows, the counter waits. It appears when the backstage has finished its
  // own upgrade.
  if (!_isGrowing) Overlay->ShowStageCounter();
  const bool asksForNewStart = _popup && _popup->Get<ResetScenePopupView>();
  if (asksForNewStart && !Overlay->ResetSceneTimer->IsTooLate()) RemovePopup();  // the stage has started again
}

void EventHomeView::SetDailyRewardTimerData(std::optional<std::int64_t> timeRemaining) {
  Overlay->DailyRewardTimer->SetTimeRemaining(timeRemaining);
}

bool EventHomeView::IsPopupOpen() const {
  // _popup covers just the popups made from templates. The others have to be asked one by one.
  return _popup || Overlay->Manager->IsWheelOpen() || CelebratePopups->IsOpen() || RewardPopups->IsOpen() ||
         ResetPopup->Owner().IsActive() || EndedPopup->Owner().IsActive();
}

void EventHomeView::ShowUnderlay() {
  Overlay->DisableAllButtons();
  Underlay->SetActive(true);
}

// The underlay stays if another popup is still open, so this can be called after closing any one
// of them.
void EventHomeView::HideUnderlay() { Underlay->SetActive(IsPopupOpen()); }

template <class Popup>
Popup& EventHomeView::Open(const TemplateRef<Popup>& original) {
  // A new popup replaces the one before it, without the steps that follow a normal close.
  if (_popup) Destroy(*_popup);
  ShowUnderlay();
  Popup& popup = original.Create(&Owner());
  _popup = &popup.Owner();
  _popup->SetActive(true);
  return popup;
}

void EventHomeView::RemovePopup() {
  // The pointer is cleared before HideUnderlay asks for open popups, or the destroyed one would
  // still count. Having no popup is fine, as when the wheel closes.
  if (_popup) Destroy(*std::exchange(_popup, nullptr));
  Overlay->EnableAllButtons();
  HideUnderlay();
}

// For popups after which the player stays on the screen. RemovePopup alone is for those that lead
// out of the event or into a reset.
void EventHomeView::ClosePopup() {
  RemovePopup();
  OpenResetScene();
}

void EventHomeView::OpenShop() {
  if (Overlay->EventTimer->IsTooLate()) return ShowEndedPopup();
  Overlay->CloseTimersBubbles();
  auto& shop = Open(ShopPopup);
  // Both the catalog and its list can be missing. The shop then opens with no products.
  const auto products = _state.Catalog ? _state.Catalog->Products : std::nullopt;
  shop.SetProducts(products ? *products : CandyShopView::Products{});
  shop.CloseShop += {this, &EventHomeView::ClosePopup};
  shop.BuyButtonPressed += {this, [this](const std::string& productId) {
                              if (Overlay->EventTimer->IsTooLate()) return ShowEndedPopup();
                              BuyButtonPressed(productId);
                            }};
}

void EventHomeView::OpenInfo() {
  Overlay->CloseTimersBubbles();
  Overlay->InfoButton->Owner().SetActive(false);
  Open(InfoPopup).Hidden += {this, [this] {
                               Overlay->InfoButton->Owner().SetActive(true);
                               ClosePopup();
                             }};
}

void EventHomeView::OpenWarning() {
  auto& warning = Open(WarningPopup);
  warning.Shop += {this, [this] {
                     ClosePopup();
                     // ClosePopup may have opened the offer to reset the stage, which the shop
                     // must not replace.
                     if (!_popup) OpenShop();
                   }};
  warning.Spin += {this, [this] {
                     // The player leaves, so the offer to reset the stage must not come up on the
                     // way out.
                     RemovePopup();
                     CloseEventRequested();
                   }};
}

void EventHomeView::OpenResetScene() {
  // This is called after nearly every popup, so it has to do nothing unless the stage's time is up
  // and the screen is free. An uncollected milestone reward goes first, because the player can
  // still have it.
  if (!Overlay->ResetSceneTimer->IsTooLate() || _state.Stage.IsCompleted) return;
  const MilestoneConfig* milestone = _state.Stage.OpenMilestone();
  if (Underlay->IsActive() || _isGrowing || (milestone && milestone->IsUncollected)) return;
  Character->Sad();
  Open(ResetScenePopup).ResetButtonPressed += {this, [this] {
                                                 // The popup goes before the time check, so the ended
                                                 // popup doesn't have it underneath.
                                                 RemovePopup();
                                                 if (Overlay->EventTimer->IsTooLate()) return ShowEndedPopup();
                                                 ResetScene();
                                                 Overlay->Manager->ResetProgressBars();
                                               }};
}

void EventHomeView::ShowEndedPopup() {
  ShowUnderlay();
  EndedPopup->Show();
}

void EventHomeView::OnDailyRewardPressed() {
  if (Overlay->EventTimer->IsTooLate()) return ShowEndedPopup();
  CollectDailyReward();
}

void EventHomeView::ShowReward() {
  ShowUnderlay();
  // Milestones and the wheel share this path. An unlocked wheel tells that the reward is the
  // wheel's.
  RewardPopups->Show(_state.Stage.RewardValue, !_state.Stage.Wheel.IsLocked);
}

void EventHomeView::ShowWheelPopup(const StageConfig& stage) {
  // Just the wheel and its value are taken over. ShowReward reads them from _state once the wheel
  // has been spun.
  _state.Stage.Wheel = stage.Wheel;
  _state.Stage.RewardValue = stage.RewardValue;
  Overlay->Manager->SetWheel(stage.Wheel);
  Overlay->ShowWheel();
}

void EventHomeView::ShowResetPopup() {
  ShowUnderlay();
  ResetPopup->Show();
}

void EventHomeView::ShowCelebratePopup(std::int64_t candies, bool isDailyBonus) {
  ShowUnderlay();
  CelebratePopups->Show(candies, isDailyBonus);
}

void EventHomeView::OnCelebrateClosed(bool isDailyBonus) {
  // The game hears of it first and can write the full balance before the buttons work again.
  CelebratePopupClosed();
  HideUnderlay();
  Overlay->EnableAllButtons();
  if (isDailyBonus) {
    Overlay->DailyRewardTimer->PlayGiftResetAnimation();
  } else {
    Overlay->ShowTimersBubbles();
  }
  OpenResetScene();
}

void EventHomeView::OnWheelRewardClosed() {
  // Read before CollectReward, after which a new state may arrive. As SetStage counts from 0, the
  // number of the finished stage is the index of the next: after stage 1 comes look 1.
  const int nextStage = _state.Stage.StageNumber;  // which counts from 1
  HideUnderlay();
  // Until the server has answered, the screen still has this wheel. It must not be spun again.
  _state.Stage.Wheel.IsLocked = true;
  Overlay->Manager->SetWheel(_state.Stage.Wheel);
  CollectReward();
  Overlay->ResetMilestone();
  // Set before the return, too. After the last stage nothing grows, and the flag holds back the
  // counter and the reset offer until ShowFirstStage clears it.
  _isGrowing = true;
  if (nextStage == _state.Stage.StageCount) return;
  Character->SetStage(nextStage);
  Character->Upgrade();
}

void EventHomeView::OnGrown() {
  // Cleared first, as OpenResetScene does nothing while the character grows.
  _isGrowing = false;
  Backstage->Upgrade(Character->Stage());
  Overlay->EnableAllButtons();
  OpenResetScene();
}

void EventHomeView::ShowFirstStage() {
  _isGrowing = false;
  Character->SetStage(0);
  Backstage->ResetBackstage();
  Overlay->ShowStageCounter();
  Overlay->ResetMilestone();
}

}  // namespace qs::snowy_adventure
