/*
 * Declares the popup that asks for an age, split into an input group, a view and a presenter. The
 * presenter builds an AgeGateInfo and gives it to the view, whose input group then activates one
 * of two inputs. The view keeps its buttons disabled until that input has a value, and the
 * presenter reads the value when a button is clicked.
 */
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "api/init/forward.h"
#include "client/features/notices/ui/age_gate_info.h"
#include "client/features/notices/ui/base_player_notice_presenter.h"
#include "client/features/notices/ui/default_player_notices_view.h"
#include "client/gui/widgets/number_input.h"

namespace qs::app {
class IABTestModel;
class IServerTimeProvider;
}  // namespace qs::app

namespace qs::localisation {
class ILocalizationManager;
}

namespace qs::notices {

// Asks for a year of birth, or for one of several age ranges.
class YearInputGroup final : public Component {
 public:
  // Passes on the value changes of whichever input Configure selected.
  Event<int> OnInputSet;

  Record<widgets::NumberInput> NumberInput{"_numberInput"};
  Ref<GameObject> NumberInputPanel{"_numberInputPanel"};
  Record<widgets::NumberSelectionInput> NumberSelectionInput{"_numberSelectionInput"};
  Ref<GameObject> NumberSelectionInputPanel{"_numberSelectionInputPanel"};

  // Has to run before the group is of use: until then no input is selected and no value can be
  // reported.
  void Configure(const AgeGateInfo& info);
  // Gives -1 before Configure. In the choice variant the result is the number of the picked range,
  // not a year.
  int YearValue() const { return _selectedInput ? _selectedInput->Value : -1; }
  bool IsYearSet() const { return _selectedInput && _selectedInput->IsValueSet; }

 private:
  // Not owned. Null until Configure, then one of the two inputs above.
  widgets::IInput<int>* _selectedInput = nullptr;
};

class AgeGatePlayerNoticeView final : public DefaultPlayerNoticesView {
 public:
  Ref<YearInputGroup> YearInput{"_yearInputGroup"};

  void SetAgeGateInfo(const AgeGateInfo& info);

 protected:
  // Adds a condition to the default ones and replaces none of them. It is also met by a picked
  // range, not just by a year.
  bool ShouldEnableButtons() const override {
    return DefaultPlayerNoticesView::ShouldEnableButtons() && YearInput->IsYearSet();
  }
};

class AgeGatePresenter final : public views::Presenter<AgeGatePlayerNoticeView, BasePlayerNoticePresenter> {
 public:
  void Initialize() override;

 private:
  AgeGateInfo CreateInfo() const;
  Task<> SendAgeGateResponse(std::shared_ptr<api::notices::IActionList> action);

  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
  localisation::ILocalizationManager& _localisation = Inject<localisation::ILocalizationManager>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  // Empty until Initialize has filled it. The button handlers dereference it without a check, so
  // they may run only after that.
  std::optional<AgeGateInfo> _info;
};

// A parameter such as "range_18" with the value "18 to 24" becomes a choice. Others are skipped with a warning.
std::vector<widgets::NumberSelection> ToAgeRangeSelections(
    const std::vector<std::shared_ptr<api::init::IAbTestParameter>>& parameters);

}  // namespace qs::notices
