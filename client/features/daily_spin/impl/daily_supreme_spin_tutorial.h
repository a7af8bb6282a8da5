/*
 * Declares the tutorial of the daily spin, which is a journey with its own view for one step and
 * also the keeper of the supreme wheel's tutorial configuration.
 */
#pragma once

#include "client/features/daily_spin/daily_spin_tutorials.h"

namespace qs::zarnel {
class IExtraTiersV2Model;
}

namespace qs::daily_spin {

class IDailySupremeSpinModel;

class DailySupremeSpinTutorial final : public tutorials::JourneysTutorial, public IDailySupremeSpinTutorial {
 public:
  // The feature is often available before the journeys have arrived. As a startup tutorial, this one learns of them
  // too.
  using Interfaces = TypeList<IDailySupremeSpinTutorial, IStartupTutorial>;

  DailySupremeSpinTutorial();

  void Reset() override;

  void ShowDailyTutorialIfIsFirstTime() override;
  // Drops the configuration alone; the journey and ShowTutorial stay as they are, unlike with
  // Reset.
  void ResetTutorialConfiguration() override { _configuration.reset(); }
  std::optional<SupremeSpinTutorialConfiguration> TryGetSupremeSpinTutorialConfiguration() const override {
    return _configuration;
  }

 private:
  // The step's position in the journey. At another index, ShowDailyTutorialIfIsFirstTime shows
  // nothing and no payload is given.
  static constexpr int SpinTutorialIndex = 0;

  std::optional<tutorials::JourneysTutorialViewModel> TryGetPayloadOfCurrentStep(const Rewards& rewards) const override;
  void OnDailySpinAvailableUpdated(bool isAvailable);
  void OnSupremeSpinTutorialUpdated(const SupremeSpinTutorialConfiguration& configuration);

  IDailySupremeSpinModel& _dailySpin = Inject<IDailySupremeSpinModel>();
  zarnel::IExtraTiersV2Model& _extraTiers = Inject<zarnel::IExtraTiersV2Model>();
  // Empty until the model sends one.
  std::optional<SupremeSpinTutorialConfiguration> _configuration;
};

}  // namespace qs::daily_spin
