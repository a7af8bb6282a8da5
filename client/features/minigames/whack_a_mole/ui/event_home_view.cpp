/*
 * Runs the event's main screen: it passes state down to the map, the mole game and the counters,
 * and turns their clicks into the events of IEventHomeView. Popups share one place, held in
 * _popup. Open fills it and disables the screen's buttons, and ClosePopup empties it and enables
 * them again. Most Show methods go through OpenUntilHidden, which closes the popup once it raises
 * Hidden, while OpenExit leaves it in place and asks to close the event.
 */
#include "client/features/minigames/whack_a_mole/ui/event_home_view.h"

#include "engine/scene/game_object.h"

namespace qs::whack_a_mole {
namespace {

// Constructed at static initialization; nothing else here refers to it, so its constructor does
// the work of tying StartGame to this view type.
const liveops::EventGame<EventHomeView> kWhackAMole(StartGame);

}  // namespace

void EventHomeView::OnCreated() {
  ShopButton->Clicked += {this, [this] { ShopButtonClicked(); }};
  InfoButton->Clicked += {this, [this] { OpenUntilHidden(InfoPopup); }};
  // The flag is read at the time of the click, so the same button first returns to the map and
  // then asks to leave.
  QuitButton->Clicked += {this, [this] { _isInStage ? ShowMap() : CloseEventRequested(); }};
  Map->PointClicked += {this, [this] { MapPointClicked(); }};
  MilestoneBar->RewardButton->Clicked += {this, [this] { MilestoneRewardClicked(); }};
  Game->MolePressed += {this, [this](int index) { MoleClicked(index); }};
  Game->MoleHitCompleted += {this, [this](int index) { MoleHitCompleted(index); }};
}

void EventHomeView::SetState(const HomeState& state) {
  Map->SetAmounts(state.MapAmounts);
  Map->SetStates(state.MapStates);
  MilestoneBar->Show(state.NextLevelItem, state.FoundNextLevelItems);
  HammerGoal->SetProgress(state.MaxSpinProgress, state.SpinProgress);
  HammerGoal->SetGoal(state.Goal);
}

// The milestone bar and the hammer progress bar take turns: the first is for a stage, the second
// for the map.
void EventHomeView::SwitchToStage(bool isInStage) {
  _isInStage = isInStage;
  MilestoneBar->Owner().SetActive(isInStage);
  HammerGoal->ProgressBarRoot->SetActive(!isInStage);
}

void EventHomeView::ShowMap() {
  Game->Hide();
  SwitchToStage(false);
}

void EventHomeView::ShowMoleGame(const std::vector<MoleConfig>& moles, int stage) {
  SwitchToStage(true);
  Game->Show(moles, stage);
}

void EventHomeView::SetHammersCount(int count, int maxCount, bool updateImmediately) {
  HammerCount->SetAmount(count, maxCount, updateImmediately);
}

void EventHomeView::EnableButtons(bool isEnabled) {
  for (const auto* each : {&ShopButton, &QuitButton, &InfoButton}) (*each)->SetEnabled(isEnabled);
}

// Callers fill the popup after this returns, and must check for null unless they have just emptied
// the place.
template <class Popup>
Popup* EventHomeView::Open(const TemplateRef<Popup>& original) {
  if (_popup) return nullptr;
  EnableButtons(false);
  Popup& popup = original.Create(&PopupCanvas->Owner());
  _popup = &popup.Owner();
  // Done before activation, so that the popup does not appear on the layer of its template.
  PutOnSortingLayer(*_popup, PopupCanvas->SortingLayer);
  _popup->SetActive(true);
  return &popup;
}

template <class Popup>
Popup* EventHomeView::OpenUntilHidden(const TemplateRef<Popup>& original, Event<>* closed) {
  Popup* popup = Open(original);
  if (!popup) return nullptr;
  // The place is emptied before the event is raised, so a handler can open the next popup at once.
  // The pointer is kept until then, so it must refer to an event that lives as long as this view.
  popup->Hidden += {this, [this, closed] {
                      ClosePopup();
                      if (closed) (*closed)();
                    }};
  return popup;
}

// Hidden does not lead to ClosePopup here, so _popup stays set: the buttons remain disabled and
// later calls to Open return null.
SimplePopupView* EventHomeView::OpenExit(const TemplateRef<SimplePopupView>& original) {
  SimplePopupView* popup = Open(original);
  if (popup) popup->Hidden += {this, [this] { CloseEventRequested(); }};
  return popup;
}

// Also works with no popup open; then it just enables the buttons.
void EventHomeView::ClosePopup() {
  if (_popup) Destroy(*_popup);
  _popup = nullptr;
  EnableButtons(true);
}

Routine EventHomeView::Welcome(int freeHammers, int newHammers) {
  co_yield Wait::ForSeconds(WelcomeSetupDelay);
  // The server asks for it only once, so it waits for a popup that the player has opened meanwhile.
  co_yield Wait::UntilTrue([this] { return !_popup; });
  OpenUntilHidden(WelcomePopup, &WelcomePopupClosed)->Show(freeHammers, newHammers);
}

// The player can leave meanwhile, for it often closes by itself.
void EventHomeView::ShowCelebratePopup(const CelebratePopupData& data) {
  auto* popup = OpenUntilHidden(CelebratePopup);
  if (!popup) return;
  // Undoes what Open has just disabled. The place is still taken, so a click on the shop or info
  // button cannot put a second popup on top.
  EnableButtons(true);
  // The data is captured by value because the popup is hidden long after this call has returned.
  popup->Hidden += {this, [this, data] { CelebratePopupClosed(data); }};
  popup->Show(data);
}

void EventHomeView::ShowRewardsPresentationPopup(const std::string& title,
                                                 const std::vector<PresentedReward>& rewards) {
  auto* popup = OpenUntilHidden(RewardsPresentationPopup);
  if (!popup) return;
  // Closing is passed on separately from Hidden, which OpenUntilHidden already uses to remove the
  // popup.
  popup->Closing += {this, [this] { RewardsPresentationClosing(); }};
  popup->Show(title, rewards);
}

void EventHomeView::ShowFortuneWheelPopup(const minigames::FortuneWheel& prizes) {
  if (auto* popup = OpenUntilHidden(FortuneWheelPopup, &FortuneWheelPopupClosed)) popup->Show(prizes);
}

void EventHomeView::ShowWheelRewardPopup(std::int64_t coins) {
  if (auto* popup = OpenUntilHidden(WheelRewardPopup, &WheelRewardPopupClosed)) popup->Show(coins);
}

void EventHomeView::ShowStageBackPopup(const std::string& price) {
  auto* popup = OpenUntilHidden(StageBackPopup);
  if (!popup) return;
  popup->Hidden += {this, [this, popup] { StageBackPopupClosed(popup->ShouldBuy()); }};
  popup->Show(price);
}

void EventHomeView::ShowShopPopup(const std::vector<ShopProduct>& packs) {
  auto* popup = OpenUntilHidden(ShopPopup);
  if (!popup) return;
  popup->BuyButtonPressed += {this, [this](const std::string& productId) { BuyButtonPressed(productId); }};
  popup->Show(packs);
}

void EventHomeView::ShowWarningPopup() {
  auto* popup = OpenUntilHidden(WarningPopup);
  if (!popup) return;
  // The warning has to give up its place first; otherwise ShowShopPopup, if called in answer to
  // the click, would find it taken and show nothing.
  popup->GoShopButton->Clicked += {this, [this] {
                                     ClosePopup();
                                     ShopButtonClicked();
                                   }};
  if (popup->GoSpinButton) popup->GoSpinButton->Clicked += {this, [this] { CloseEventRequested(); }};
}

void EventHomeView::ShowEndEventPopup() {
  // The end of the event takes precedence over whatever is open. With the place emptied, OpenExit
  // returns a popup and its result can be used directly.
  ClosePopup();
  OpenExit(EndEventPopup)->HideWithoutAnimation();
}

}  // namespace qs::whack_a_mole
