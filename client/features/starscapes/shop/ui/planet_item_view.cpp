/*
 * Shows one planet as a card whose state follows from the planet's status and the player's gems.
 * The state drives both the animator and the purchase button. A locked card offers gems in a
 * tooltip that closes by itself, and clicks leave the card as events.
 */
#include "client/features/starscapes/shop/ui/planet_item_view.h"

#include <utility>

#include "client/core/utils/currency_format_util.h"

namespace qs::starscapes {
namespace {

constexpr const char* kIsLocked = "IsLocked";
constexpr const char* kIsCompleted = "IsCompleted";  // also the event at the end of the purchase's animation

// Runs once at start-up for its side effect: setting IsCompleted to true raises the event of that
// name half a second later.
[[maybe_unused]] const bool kHasScript = [] {
  AnimatorScript::Add(AnimatorStimulus::Bool(kIsCompleted, true), kIsCompleted, 0.5f);
  return true;
}();

}  // namespace

void PlanetCardTooltip::OnCreated() {
  _buyGemsButton->Clicked += {this, [this] { BuyGemsButtonClicked(); }};
  _outsideTouch->Menu = _menu.Get();
  _outsideTouch->ClickedOutside += {this, [this] { ViewDeselected(); }};
  _outsideTouch->SetEnabled(true);
}

void PlanetItemView::OnCreated() {
  // Reads _planet at the click, so a reused card names its current planet.
  _purchaseButton->Clicked += {this, [this] { PlanetBuyButtonClicked(_planet); }};
  _lockedPurchaseButton->Clicked += {this, &PlanetItemView::ShowTooltip};
  _tooltip->ViewDeselected += {this, &PlanetItemView::HideTooltip};
  _tooltip->BuyGemsButtonClicked += {this, [this] { BuyGemsButtonClicked(); }};
  _tooltip->Owner().SetActive(false);
}

void PlanetItemView::OnDisabled() {
  if (_tooltip) HideTooltip();
}

// The card is kept for the planets of another star.
void PlanetItemView::Dispose() {
  // Without this, a reused card would still call its earlier listeners, and its former planet
  // could still switch it to Unlocked.
  PlanetBuyButtonClicked.Clear();
  BuyGemsButtonClicked.Clear();
  if (_planet) _planet->StatusUpdated -= {this, &PlanetItemView::OnStatusUpdated};
  _planet = nullptr;
}

// Call Dispose before giving the card another planet, since the former one isn't detached here.
void PlanetItemView::ConfigurePlanet(std::shared_ptr<Planet> planet) {
  _planet = std::move(planet);
  _planet->StatusUpdated += {this, &PlanetItemView::OnStatusUpdated};
  _planetImage->SetSeed(_planet->Seed());
  for (const auto& each : _prices) each->SetText(utils::CurrencyFormatUtil::Format(_planet->Cost(), true));
  _rewardsListView->Clear();
  _rewardsListView->AddRewardWithTotalAmount(_planet->Rewards());
}

// The status counts before the price. For a cost of 40, 40 gems are enough and 39 are not.
void PlanetItemView::SetGems(std::int64_t gems) {
  SetState(_planet->IsUnlocked()    ? PlanetViewState::Unlocked
           : gems < _planet->Cost() ? PlanetViewState::UnableToUnlock
                                    : PlanetViewState::AbleToUnlock);
}

void PlanetItemView::SetState(PlanetViewState state) {
  _state = state;
  _animator->SetBool(kIsLocked, state == PlanetViewState::UnableToUnlock);
  _animator->SetBool(kIsCompleted, state == PlanetViewState::Unlocked);
  SetInteractivity(true);
}

void PlanetItemView::SetInteractivity(bool isInteractable) {
  _purchaseButton->Interactable = isInteractable && _state == PlanetViewState::AbleToUnlock;
}

Task<> PlanetItemView::WaitForPurchaseAnimation() { return _animator->WaitForEventAsync(kIsCompleted); }

void PlanetItemView::ShowTooltip() {
  // Another tap neither opens a second tooltip nor extends the first one's time.
  if (_tooltip->Owner().IsActive()) return;
  _tooltip->Owner().SetActive(true);
  _tooltipTimeout = StartRoutine(HideTooltipLater());
}

void PlanetItemView::HideTooltip() {
  // Emptying the handle keeps a later call from stopping the same routine twice.
  StopRoutine(std::exchange(_tooltipTimeout, nullptr));
  _tooltip->Owner().SetActive(false);
}

Routine PlanetItemView::HideTooltipLater() {
  co_yield Wait::ForSeconds(TooltipSeconds);
  HideTooltip();
}

}  // namespace qs::starscapes
