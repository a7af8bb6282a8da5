/*
 * Shows an active Zarnel boost as a bar and explains it in a panel. The bar reads its factor and
 * times from the allocated item, while the panel gets a finished percentage and time from its
 * caller. Both fill in their values at the moment of the call, so showing newer ones takes another
 * call to Show.
 */
#include "client/features/seasons/hub/ui/zarnel_boost_bar.h"

#include "api/shared/records.h"
#include "client/core/utils/timer_utils.h"

namespace qs::seasons {
namespace {

using utils::TimerUtils;

constexpr AnimatorHash kIsBoostExpanded = "IsExpanded";
constexpr widgets::LocalizableKey kBoostValue{"ZARNEL_BOOSTS:BOOST_VALUE"};
constexpr widgets::LocalizableKey kBoostInfoTitle{"ZARNEL_BOOSTS:INFO_TITLE"};
constexpr widgets::LocalizableKey kBoostInfoDescription{"ZARNEL_BOOSTS:INFO_DESCRIPTION"};

}  // namespace

// The cast to float hides rounding errors: as a double, 1.2 - 1 is not exactly 0.2.
float GetBoostPercentage(const api::shared::IAllocatedItem& boost) {
  // An item without a value counts as a factor of 1, which gives 0 percent. For 1.2 the double
  // result is just under 20, and the cast rounds it to 20.
  return static_cast<float>((boost.GetValue().value_or(1) - 1) * 100);
}

void ZarnelBoostBar::Show(const api::shared::IAllocatedItem& boost) const {
  Label->Translate(kBoostValue, {GetBoostPercentage(boost)});
  BarAnimator->SetBool(kIsBoostExpanded, true);
  const int remaining = boost.GetSecondsToExpire().value_or(0);
  const int duration = boost.GetOriginalExpirationInSeconds().value_or(0);
  Timer->SetTime(TimeSpan::FromSeconds(remaining));
  // A boost without a duration does not run out.
  ProgressBar->SetProgress(duration > 0 ? static_cast<float>(remaining) / static_cast<float>(duration) : 1);
}

void ZarnelBoostBar::Hide() const { BarAnimator->SetBool(kIsBoostExpanded, false); }

void ZarnelBoostBarInfoView::OnCreated() {
  CloseButton->Clicked += {this, &ZarnelBoostBarInfoView::Hide};
  TitleText->Translate(kBoostInfoTitle);
}

void ZarnelBoostBarInfoView::Show(float percentage, TimeSpan remaining) {
  constexpr auto kFormat = TimerUtils::TimerFormat::FirstTwoNonZeroValuesWithLettersSeparatedBySpace;
  constexpr auto kNoText = TimerUtils::IgnoreLocalizationKey;
  // The remaining time becomes part of the text, so it does not count down while the panel is
  // open.
  DescriptionText->Translate(kBoostInfoDescription, {percentage, TimerUtils::GenerateCountDownDescription(
                                                                     kFormat, remaining, kNoText, kNoText)});
  Owner().SetActive(true);
}

}  // namespace qs::seasons
