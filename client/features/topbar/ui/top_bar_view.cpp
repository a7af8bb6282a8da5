/*
 * Turns balances, sale states and screen states into what the top bar shows, and button clicks
 * into the view's events. Methods that serve both designs pick their target through
 * _isRedesignEnabled: the old bar's own counter, rewards button and animator, or those of
 * WidgetController's current widget. ConfigureView creates the coin and gem display and wires the
 * buttons. The sale, package, tab and enabled updates store their input in fields and recompute
 * the affected buttons from them, so they can arrive in any order.
 */
#include "client/features/topbar/ui/top_bar_view.h"

#include "client/core/utils/currency_format_util.h"
#include "client/gui/widgets/button_with_shine_effect.h"
#include "engine/scene/game_object.h"

namespace qs::topbar {
namespace {

using seasons::SeasonsViewState;

// ButtonWithShineEffect has a SetInteractable of its own, which writing Button's flag would
// bypass.
void SetInteractable(Button& button, bool isInteractable) {
  if (auto* shining = dynamic_cast<widgets::ButtonWithShineEffect*>(&button)) {
    shining->SetInteractable(isInteractable);
  } else {
    button.Interactable = isInteractable;
  }
}

}  // namespace

void TopBarView::ConfigureView(std::int64_t coins, std::int64_t gems, std::int64_t zarnel, bool shouldPlayDecrement) {
  EnabledStateAnimatorController->KeepsState = true;
  // The display is null on the first call, so later calls do not add the click handlers again.
  // This test has to come before the assignment below.
  if (!_currenciesDisplay) WireButtons();

  const std::string format = utils::CurrencyFormatUtil::GetNumberFormat();
  ZarnelCounter().ShouldPlayDecrementAnimation = shouldPlayDecrement;
  if (_isRedesignEnabled) {
    WidgetController->InitializeCurrency(zarnel, format);
  } else {
    QuellstarBalanceText->Initialize(zarnel, "", "", format);
  }
  _currenciesDisplay = Make<TopBarCurrenciesDisplay>(*CurrencyDisplayAnimator, coins, gems, *MoneyBalanceText,
                                                     *StellarPointBalanceText, format);
}

void TopBarView::WireButtons() {
  // The lambda refers to the view's own event, so subscribers that come after the wiring are
  // reached too.
  const auto wire = [this](Button& button, Event<>& clicked) { button.Clicked += {this, [&clicked] { clicked(); }}; };
  if (ProfileButton) wire(*ProfileButton, ProfileButtonClicked);
  for (const auto& each : ShopButtons) wire(*each, ShopButtonClicked);
  wire(*MissionsButton, MissionsButtonClicked);
  wire(CurrentRewardsButton(), RewardsButtonClicked);
}

void TopBarView::Dispose() {
  if (_currenciesDisplay) _currenciesDisplay->Dispose();
  SubView::Dispose();
}

TopBarView::Counter& TopBarView::ZarnelCounter() const {
  return _isRedesignEnabled ? WidgetController->ZarnelCurrency() : *QuellstarBalanceText;
}

Button& TopBarView::CurrentRewardsButton() const {
  return _isRedesignEnabled ? WidgetController->RewardsButton() : *RewardsButton;
}

void TopBarView::SetZarnelBalance(std::int64_t balance, bool shouldPlayDecrement) {
  ZarnelCounter().ShouldPlayDecrementAnimation = shouldPlayDecrement;
  ZarnelCounter().IncrementTo(balance);
}

void TopBarView::SetUiEnabled(bool isEnabled) {
  _uiEnabled = isEnabled;
  for (const auto& each : ShopButtons) SetInteractable(*each, isEnabled);
  if (ProfileButton) SetInteractable(*ProfileButton, isEnabled);
  UpdateSeasonsButtons();
  EnabledStateAnimatorController->SetBool("IsTopBarEnabled", isEnabled);
}

void TopBarView::SetCurrentScreenState(SeasonsViewState state) {
  _currentScreenState = state;
  UpdateSeasonsButtons();
}

void TopBarView::UpdateSeasonsButtons() {
  // With the UI enabled and the Missions tab open, the rewards button still reacts; with the UI
  // disabled, neither button does, whatever the tab.
  MissionsButton->Interactable = _uiEnabled && _currentScreenState != SeasonsViewState::Missions;
  CurrentRewardsButton().Interactable = _uiEnabled && _currentScreenState != SeasonsViewState::Rewards;
}

void TopBarView::UpdateDripPackageStatus(bool hasDripPackage, bool isReadyToCollect) {
  _hasDripPackage = hasDripPackage;
  _isReadyToCollect = isReadyToCollect;
  UpdateBuyButton();
}

void TopBarView::UpdateSalesStatus(bool isSaleEnabled, bool hasTimeEnd) {
  _isSaleEnabled = isSaleEnabled;
  SaleTimerContainer->SetActive(hasTimeEnd);
  UpdateBuyButton();
}

// A sale wins over a drip package. With a sale and a package the sale button shows, with a package
// alone the gold one, with neither the default one, so exactly one of the three is active.
void TopBarView::UpdateBuyButton() {
  BuyButtonSale->SetActive(_isSaleEnabled);
  BuyButtonDefault->SetActive(!_isSaleEnabled && !_hasDripPackage);
  BuyButtonGold->SetActive(!_isSaleEnabled && _hasDripPackage);
  if (!_isSaleEnabled) BuyButtonDripRewardMarker->SetActive(_hasDripPackage && _isReadyToCollect);
}

void TopBarView::SetSaleTimerCanvas() { SaleTimeCanvas->SortingLayer = "Screen_Middle"; }

void TopBarView::SetShouldShowZarnelBoost(bool isShown) {
  Animator& effect = _isRedesignEnabled ? WidgetController->FXAnimator() : *FXAnimator;
  effect.SetBool("IsBoosterEnabled", isShown);
}

void TopBarView::SetProfileBadge(std::shared_ptr<const Sprite> sprite) {
  // The badge of the redesigned bar's widget comes first, then the bar's own; a template may have
  // neither.
  Image* badge = WidgetController ? WidgetController->ProfileBadge() : nullptr;
  if (!badge) badge = ProfileBadge.Get();
  if (!badge) return;
  // Null hides the badge. The test has to precede the move, which leaves sprite empty.
  badge->Owner().SetActive(sprite != nullptr);
  badge->SetSprite(std::move(sprite));
}

void TopBarView::PlayFxAnimation() {
  if (Owner().IsActive()) FxControllerAnimator->SetTrigger("FireNotification");
}

void TopBarView::AnimateRewardsButtonArrow(bool isOpen) { RewardsButtonArrowAnimator->SetBool("IsOpen", isOpen); }

void TopBarView::SetWidget(bool isFrenzyActive) {
  if (!_isRedesignEnabled) return;
  WidgetController->SwitchWidget(isFrenzyActive ? TopBarWidgetType::Frenzy : TopBarWidgetType::Default);

  zarnel::FrenzyTopbarWidget* shown = isFrenzyActive ? WidgetController->GetFrenzyWidget() : nullptr;
  // Asking for the same state twice leaves the sub views alone, so the widget is not added a
  // second time.
  if (_frenzyWidget == shown) return;
  if (const auto old = std::exchange(_frenzyWidget, shown)) {
    for (SubView* each : old->Owner().GetAllInChildren<SubView>(Search::All)) RemoveSubView(*each);
  }
  if (shown) AddSubView(*shown);
}

void TopBarView::SetHighlightWidget(bool isHighlighted) {
  if (_isRedesignEnabled) WidgetController->SetWidgetOnTop(isHighlighted);
}

void TopBarView::SetWidgetTimer(TimeSpan time) {
  if (_isRedesignEnabled) WidgetController->SetWidgetTimer(time);
}

}  // namespace qs::topbar
