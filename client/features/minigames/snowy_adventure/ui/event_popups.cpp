/*
 * Closes each popup in two steps: a button or the popup's own start begins a wait of
 * AnimationDuration, then the popup turns inactive and raises its event. EventPopup holds the flag
 * that admits one closing at a time, while WelcomeView does the same for its pages with a flag of
 * its own. The two managers create popups from templates, subscribe before showing them and
 * destroy them before they pass the event on, so a handler already finds IsOpen false and can open
 * the next popup.
 */
#include "client/features/minigames/snowy_adventure/ui/event_popups.h"

#include <utility>

#include "api/payments/records.h"
#include "base/format.h"
#include "client/core/utils/timing/timer.h"
#include "engine/scene/game_object.h"

namespace qs::snowy_adventure {

// `hidden` is kept by reference until the timer fires, so it must live as long as the popup; a
// temporary event would dangle.
void EventPopup::HideOnClick(Button& button, AnimatorHash trigger, const Event<>& hidden) {
  button.Clicked += {this, [this, trigger, &hidden] {
                       // CloseThen would drop a second click too, but only after the trigger had
                       // been set again.
                       if (_isClosing) return;
                       if (PopupAnimator) PopupAnimator->SetTrigger(trigger);
                       CloseThen({this, [&hidden] { hidden(); }});
                     }};
}

// While a closing is under way, a further call is dropped together with its action. With two
// buttons, as in WarningView, the first click therefore decides which event is raised.
void EventPopup::CloseThen(Action closed) {
  if (std::exchange(_isClosing, true)) return;
  const auto close = [this, closed = std::move(closed)] {
    // Cleared before the action runs, so that the popup can be shown and closed again. The action
    // comes last because its handlers may destroy the popup.
    _isClosing = false;
    Owner().SetActive(false);
    closed();
  };
  utils::SetTimeout(*this, {this, close}, AnimationDuration);
}

void WelcomeView::OnCreated() {
  for (const auto& each : NextButtons) {
    each->Clicked += {this, [this] { LeavePage({this, &WelcomeView::ShowNextPage}); }};
  }
  const auto hide = [this] {
    Owner().SetActive(false);
    Hidden();
  };
  // This path leaves _isLeaving set, so no page button reacts after the last one has been
  // accepted.
  GotItButton->Clicked += {this, [this, hide] { LeavePage({this, hide}); }};
}

// Pages and PageAnimators are parallel lists: _page picks the animator of the page that is visible
// now. It must not change before the timer has fired.
void WelcomeView::LeavePage(Action left) {
  if (std::exchange(_isLeaving, true)) return;
  PageAnimators[_page]->SetTrigger("hide");
  utils::SetTimeout(*this, std::move(left), AnimationDuration);
}

void WelcomeView::ShowNextPage() {
  _isLeaving = false;
  // With three pages, _page goes from 0 to 2; there 2 + 1 equals the size, and the index stays in
  // range.
  if (_page + 1 == Pages.size()) return;
  Pages[_page]->SetActive(false);
  Pages[++_page]->SetActive(true);
}

void InfoView::OnCreated() { HideOnClick(*CloseButton, "hide", Hidden); }

void WarningView::OnCreated() {
  HideOnClick(*SpinButton, "Hide", Spin);
  HideOnClick(*ShopButton, "Hide", Shop);
}

void CandyShopView::OnCreated() { HideOnClick(*CloseButton, "hide", CloseShop); }

// Buttons and products are matched by position. With four buttons and two products, buttons 0 and
// 1 are filled, and 2 and 3 are hidden; products beyond the last button are not shown.
void CandyShopView::SetProducts(const Products& products) {
  for (std::size_t i = 0; i < BuyButtons.size(); ++i) {
    const UiBuyButton& button = BuyButtons[i];
    button.BuyButton->Owner().SetActive(i < products.size());
    if (i >= products.size()) continue;
    const auto& product = *products[i];
    button.BuyCandyCount->SetText(Format("X{0}", product.GameAmount));
    button.Price->SetText(Format("${0} USD", product.Price ? product.Price->Amount : 0));
    // A purchase closes the event inside the second call. This object exists until the frame has ended.
    const auto buy = [this, id = product.ProductId] {
      CloseShop();
      BuyButtonPressed(id);
    };
    // Goes to CloseThen directly, because the action has to carry the product id. The id is
    // captured by value and does not depend on the product list later.
    button.BuyButton->Clicked += {this, [this, buy] { CloseThen({this, buy}); }};
  }
}

void ResetPopupView::OnCreated() { HideOnClick(*ResetButton, "Hide", ResetButtonPressed); }

void DefaultView::OnCreated() { HideOnClick(*CloseButton, "Hide", Hidden); }

void RewardPopupView::Show(std::int64_t quantity) {
  EventPopup::Show();
  RewardText->SetText(Format("{0:N0}", quantity));
  // The wait starts at once, so here AnimationDuration is the whole time for which the reward can
  // be read.
  CloseThen({this, [this] { Hidden(); }});
}

void WheelRewardPopupView::OnCreated() { HideOnClick(*CloseButton, "Hide", Hidden); }

void WheelRewardPopupView::Show(std::int64_t quantity) {
  EventPopup::Show();
  RewardText->SetText(Format("{0:N0}", quantity));
}

void RewardPopupManager::Show(std::int64_t quantity, bool isWheel) {
  if (isWheel) {
    Open(WheelRewardPopup, quantity, WheelRewardClosed);
  } else {
    Open(RewardPopup, quantity, MilestoneRewardClosed);
  }
}

template <class Popup>
void RewardPopupManager::Open(const TemplateRef<Popup>& original, std::int64_t quantity, const Event<>& closed) {
  if (_popup) return;  // the reward is shown already
  // The popup is remembered before Show, and its handler empties the handle before raising
  // `closed`. `closed` is an event of the manager itself, so it outlives the popup that refers to
  // it.
  Popup& popup = original.Create(&Owner());
  _popup = &popup.Owner();
  popup.Hidden += {this, [this, &closed] {
                     Destroy(*std::exchange(_popup, nullptr));
                     closed();
                   }};
  popup.Show(quantity);
}

void CelebrateCandyPopupView::Show(std::int64_t quantity, bool isDailyBonus) {
  EventPopup::Show();
  QuantityText->SetText(Format("x{0}", quantity));
  if (PopupAnimator) PopupAnimator->SetInteger(isDailyBonus ? "bonus_candy" : "candy", static_cast<int>(quantity));
  CloseThen({this, [this] { Hidden(); }});
}

void CelebratePopupManager::Show(std::int64_t quantity, bool isDailyBonus) {
  // Unlike a reward, a new celebration replaces the one that is still open.
  if (_popup) Destroy(*_popup);
  auto& popup = CandyPopup.Create(&Owner());
  _popup = &popup.Owner();
  popup.Hidden += {this, [this, isDailyBonus] {
                     Destroy(*std::exchange(_popup, nullptr));
                     CelebrateCandyPopupClosed(isDailyBonus);
                   }};
  popup.Show(quantity, isDailyBonus);
}

}  // namespace qs::snowy_adventure
