/*
 * Asks the player for a year of birth or an age range and sends the choice as the answer to a
 * notice. An A/B test decides between the two: CreateInfo turns its parameters into an
 * AgeGateInfo, and YearInputGroup shows the matching panel. Each value the player enters travels
 * as an event from the input through the group to the view, which refreshes its buttons. A click
 * then sends either the number itself or the label that belongs to it.
 */
#include "client/features/notices/age/ui/age_gate_popup.h"

#include <algorithm>

#include "api/init/records.h"
#include "api/notices/records.h"
#include "base/log/log.h"
#include "base/parse_number.h"
#include "base/text.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/localisation/localization_manager.h"
#include "client/features/notices/player_notices_model.h"

namespace qs::notices {

void YearInputGroup::Configure(const AgeGateInfo& info) {
  constexpr int kMinYearValue = 1900;
  const bool isChoice = info.AgeGateType == PlayerNoticeAgeGateType::Choice;
  NumberInputPanel->SetActive(!isChoice);
  NumberSelectionInputPanel->SetActive(isChoice);
  if (isChoice) {
    NumberSelectionInput->Initialise(info.AgeGateLabel, info.AgeGateSelection);
    // Points at the input in use, so that YearValue and IsYearSet need not know which of the two
    // kinds is shown.
    _selectedInput = &*NumberSelectionInput;
  } else {
    // The limits are 1900 and the current year by server time, so the device clock has no
    // influence on them.
    NumberInput->Initialise(info.AgeGateLabel, kMinYearValue, info.CurrentDate.Year());
    _selectedInput = &*NumberInput;
  }
  // Must come after the branch above, because _selectedInput is null until then. The hidden input
  // gets no handler.
  _selectedInput->OnValueChanged += {this, [this](int value) { OnInputSet(value); }};
}

void AgeGatePlayerNoticeView::SetAgeGateInfo(const AgeGateInfo& info) {
  YearInput->Configure(info);
  YearInput->OnInputSet += {this, [this](int) { RefreshButtons(); }};
}

void AgeGatePresenter::Initialize() {
  BasePlayerNoticePresenter::Initialize();
  std::size_t index = 0;
  for (const auto& action : Details().Action) {
    // The index grows only for actions that exist, so the buttons stay contiguous: with a null
    // between two actions, those two get buttons 0 and 1.
    if (!action) continue;
    View().ConfigureButton(index++, action->LocaleKey, action->Label,
                           {this, [this, action] { Spawn(SendAgeGateResponse(action)); }});
  }
  // The info is kept in the presenter because SendAgeGateResponse needs its type and selection
  // again after the click.
  _info = CreateInfo();
  View().SetAgeGateInfo(*_info);
  View().ConfigureView(Details().Title, Details().Body);
  // Without a single range the player has nothing to pick, so the notice fails at once instead of
  // waiting for an answer.
  if (_info->AgeGateType == PlayerNoticeAgeGateType::Choice && _info->AgeGateSelection.empty()) {
    Payload->SetFailure(std::make_exception_ptr(Exception(
        "Age Gate - Selection for Age Range is misconfigured. Please address immediately! Users are stuck!")));
  }
}

AgeGateInfo AgeGatePresenter::CreateInfo() const {
  app::AgeVerificationAbExperiment::Parameters parameters;
  // The call also fills the parameters, which are used only for the choice variant.
  const bool isChoice = app::AgeVerificationAbExperiment::GetAgeGateType(_abTests.ABTests(), parameters);
  const auto& serverTime = _serverTime.Time();
  if (!isChoice) {
    return {PlayerNoticeAgeGateType::Default, _localisation.Translate("NOTICE_LABEL_YEAR_OF_BIRTH"), serverTime, {}};
  }
  return {PlayerNoticeAgeGateType::Choice, _localisation.Translate("NOTICE_LABEL_AGE_GROUP"), serverTime,
          ToAgeRangeSelections(parameters)};
}

Task<> AgeGatePresenter::SendAgeGateResponse(std::shared_ptr<api::notices::IActionList> action) {
  try {
    const int value = View().YearInput->YearValue();
    View().StartWaitingForServerCall();
    if (_info->AgeGateType == PlayerNoticeAgeGateType::Choice) {
      // The input yields just a number, so the label is looked up again: 18 finds the range
      // labelled "18 to 24" and sends that text. If two ranges share a number, the first one wins;
      // if none matches, the label is empty.
      const auto range = std::ranges::find(_info->AgeGateSelection, value, &widgets::NumberSelection::Value);
      const std::string label = range == _info->AgeGateSelection.end() ? "" : range->Label;
      co_await PlayerNotices.SendAnswer(Details().Id, action->Type, {}, label);
    } else {
      co_await PlayerNotices.SendAnswer(Details().Id, action->Type, value);
    }
    Payload->SetSuccess();
  } catch (...) {
    Payload->SetFailure(std::current_exception());
  }
}

std::vector<widgets::NumberSelection> ToAgeRangeSelections(
    const std::vector<std::shared_ptr<api::init::IAbTestParameter>>& parameters) {
  std::vector<widgets::NumberSelection> selections;
  // This only warns. The empty result makes Initialize fail the notice.
  if (parameters.empty()) Log::Warn(nullptr, "Invalid Age Gate Configuration. There is no selection...");
  for (const auto& each : parameters) {
    const auto* const range = dynamic_cast<const api::init::StringAbTestParameter*>(each.get());
    if (!range) {
      Log::Warn(each.get(), "Parameter type unexpected. Unable to create selection...");
      continue;
    }
    // Only the part after the last underscore counts, so "age_range_25" gives 25. A name that does
    // not end in a number is skipped below.
    const std::string number = Split(range->Name, '_').back();
    if (const auto value = TryParseNumber<int>(Trim(number))) {
      selections.push_back({range->Value, *value});
    } else {
      Log::Warn(each.get(), "Parameter value unexpected: {0}", number);
    }
  }
  return selections;
}

}  // namespace qs::notices
