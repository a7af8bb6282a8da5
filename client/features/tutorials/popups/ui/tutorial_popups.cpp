/*
 * Connects tutorial popups with live data: the starting balance, the social bonus and the
 * spotlight's place. The two popup presenters read a model once in Initialize and hand their view
 * a plain number. The spotlight presenter works the other way: it gives the model its transform
 * and takes it back in Dispose.
 */
#include "client/features/tutorials/popups/ui/tutorial_popups.h"

#include "api/bonuses/records.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/bonuses/bonus_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/widgets/localizable.h"

template class qs::KnownComponent<qs::tutorials::WelcomeBonusTutorialView>;
template class qs::KnownComponent<qs::tutorials::OutOfCoinsTutorialView>;
template class qs::KnownComponent<qs::tutorials::TutorialSpotlightView>;

namespace qs::tutorials {

using utils::CurrencyFormatUtil;

void WelcomeBonusTutorialView::SetInitialBalance(std::int64_t balance) {
  if (RewardAmountText) RewardAmountText->SetText(CurrencyFormatUtil::Format(balance, false));
}

void WelcomeBonusTutorialPresenter::Initialize() {
  BaseTutorialPresenter::Initialize();
  ViewAs<WelcomeBonusTutorialView>().SetInitialBalance(_coins.DisplayBalance().Value());
}

void OutOfCoinsTutorialView::SetSocialBonus(std::int64_t amount) {
  auto* label = RewardAmountText ? RewardAmountText->Owner().Get<widgets::Localizable>() : nullptr;
  if (!label) return;
  label->Owner().SetActive(amount >= 0);  // -1: there is no such bonus
  // Uses the label's own key again to fill in the amount. An amount of 0 is shown; for -1 this
  // text lands on a hidden label.
  label->Translate(*label->TranslationKey, {CurrencyFormatUtil::Format(amount, false)});
}

void OutOfCoinsTutorialPresenter::Initialize() {
  BaseTutorialPresenter::Initialize();
  const auto bonus = _bonuses.GetBonus<api::bonuses::ISocialConnectBonus>().Value();
  ViewAs<OutOfCoinsTutorialView>().SetSocialBonus(bonus ? bonus->DisplayAmount : -1);
}

void TutorialSpotlightPresenter::Initialize() {
  if (View().SpotlightTransform)
    _tutorials.SetSpotlightTransform(View().TutorialEvent, View().SpotlightTransform.Get());
}

// Clears the entry for the event, so that the model isn't left pointing at a transform whose view
// is gone.
void TutorialSpotlightPresenter::Dispose() { _tutorials.SetSpotlightTransform(View().TutorialEvent, nullptr); }

}  // namespace qs::tutorials
