/*
 * Answers whether an offer button may appear in a slot game. The UI location, the feature flag and
 * the experiment are checked in that order on each call, so nothing is cached.
 */
#pragma once

#include "base/container.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/wiring/model.h"
#include "client/features/lobby/offers/crm_in_slot_model.h"

namespace qs::lobby {

class CrmInSlotModel final : public Model, public ICrmInSlotModel {
 public:
  bool IsCrmInSlotAvailable() const override {
    const app::UIState location = _uiStateModel.Location();
    if (location != app::UIState::Game && location != app::UIState::PopupLayer) return false;
    if (!_featureFlagsModel.IsFeatureEnabled(app::FeatureFlags::CrmInSlot)) return false;
    // A player without data for this experiment gets the feature from the flag alone. For a player
    // with data, IsExperimentEnabled() decides, so the flag can be on and the answer still false.
    const bool isInExperiment =
        app::AbTestExtension::GetAbTestDataByKey(_abTestModel.ABTests(), kExperimentName) != nullptr;
    return !isInExperiment || _abTestModel.IsExperimentEnabled(kExperimentName);
  }

 private:
  static constexpr std::string_view kExperimentName = "crm_in_slots";

  app::IABTestModel& _abTestModel = Inject<app::IABTestModel>();
  app::IFeatureFlagsModel& _featureFlagsModel = Inject<app::IFeatureFlagsModel>();
  app::IUIStateModel& _uiStateModel = Inject<app::IUIStateModel>();
};

}  // namespace qs::lobby
