#include "client/gui/widgets/verbose_timer.h"

#include "client/gui/widgets/timer_extensions.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::widgets::VerboseTimer>;
template class qs::KnownComponent<qs::widgets::GenericTimerView>;

namespace qs::widgets {
namespace {

// The constant is there to run the call during static initialisation; the comma operator discards
// the result and yields true.
const bool kVerboseTimerStandsIn = (ComponentType::UseStandIn<BaseDisplayTimer, VerboseTimer>(), true);

// The skeleton's format uses digits only, which need no translations.
const bool kFormatIsGrown = FinishSkeleton<VerboseTimerFormat>([](VerboseTimerFormat& format) {
  format.TimerStyle = TimerStyle::ThreeTimeUnitsNoLocale;
  format.HasExtraZeroIfLessThen10 = true;
});

}  // namespace

void VerboseTimer::SetTime(TimeSpan time) {
  // Rounding has to come before formatting, so that 10:20 reads as 11:00 in whichever style the
  // format has.
  if (RoundUp) time = TimerExtensions::GetRoundedUpTimer(time);
  std::string text;
  if (ParameterisedTextKey->empty()) {
    TimerExtensions::SetFormattedTimer(text, time, *Format, *PrefixTextKey, *SuffixTextKey);
  } else {
    TimerExtensions::SetFormattedTimer(text, time, *Format, *ParameterisedTextKey);
  }
  Label->SetText(std::move(text));
}

// Switches the whole owning object, not just the timer's label.
void GenericTimerView::SetVisibility(bool isVisible) { Owner().SetActive(isVisible); }

}  // namespace qs::widgets
