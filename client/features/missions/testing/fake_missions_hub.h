/*
 * Stands in for the hub as both its model and its analytics sink. The test turns the feature on
 * through IsOn and reaches the three reward flags through the same accessors as the code that
 * reads them. Each analytics event becomes one line of text in the caller's vector, in call order,
 * so one comparison checks which events came, with what arguments and in what sequence.
 */
#pragma once

#include <string>
#include <vector>

#include "client/features/missions/missions_hub_analytics_model.h"
#include "client/features/missions/missions_hub_model.h"

namespace qs::missions {

// A hub whose state the test sets. It records its analytics events.
class FakeMissionsHub final : public Object, public IMissionsHubModel, public IMissionsHubAnalyticsModel {
 public:
  using Interfaces = TypeList<IMissionsHubModel, IMissionsHubAnalyticsModel>;
  using Flag = bindings::BindableProperty<bool>;

  // Only a reference to the vector is kept, so the vector must outlive this object.
  explicit FakeMissionsHub(std::vector<std::string>& calls) : _calls(calls) {}

  bool IsFeatureEnabled() const override { return IsOn; }
  Flag& HasAnyExtraTiersUncollectedRewards() override { return _extraTiers; }
  Flag& HasAnySeasonalUncollectedRewards() override { return _seasonal; }
  Flag& HasAnyPersistenceUncollectedRewards() override { return _persistence; }
  void LogMissionsHubFeatureViewClicked(const std::string& item, const std::string& location) override {
    _calls.push_back(item + " in " + location);
  }
  void LogMissionsHubFeatureViewOpened(const std::string& location) override { _calls.push_back("open " + location); }
  void LogMissionsHubFeatureViewClosed(const std::string& location) override { _calls.push_back("close " + location); }
  void LogMissionsHubZarnelMilestoneCollected(const std::string& location) override {
    _calls.push_back("milestone " + location);
  }
  void LogMissionsHubSeasonalChallengesCollected(const std::string& location) override {
    _calls.push_back("challenges " + location);
  }
  void LogMissionsHubMissionPlayInteraction(const std::string& type, const std::string& location,
                                            const std::string& game, int id) override {
    // For example, type "play", game "dice", id 7 and location "lobby" give "play dice 7 in
    // lobby".
    _calls.push_back(type + " " + game + " " + std::to_string(id) + " in " + location);
  }

  bool IsOn = false;

 private:
  std::vector<std::string>& _calls;
  Flag _extraTiers;
  Flag _seasonal;
  Flag _persistence;
};

}  // namespace qs::missions
