/*
 * Answers feature flag queries from public containers that a test fills, with no link between
 * them: a number can be stored for a flag that is not enabled.
 */
#pragma once

#include <map>
#include <set>
#include <utility>

#include "client/core/app/feature_flags_model.h"

namespace qs::app {

// Feature flags that a test sets directly.
class FakeFeatureFlagsModel final : public Object, public IFeatureFlagsModel {
 public:
  bindings::IBindableProperty<bool>& AreFeatureFlagsAvailable() const override { return Available; }
  // Does not consult Available, so a flag can be enabled while flags count as unavailable.
  bool IsFeatureEnabled(std::string_view flagName) const override { return Enabled.contains(flagName); }
  std::shared_ptr<api::init::IFeatureFlag> GetFeatureFlag(std::string_view) const override { return nullptr; }
  std::optional<int> GetIntFeatureFlagParameter(std::string_view flagName,
                                                std::string_view parameterName) const override {
    // The keys are views and own no text, so the strings used to fill Numbers must outlive their
    // entries.
    const auto found = Numbers.find({flagName, parameterName});
    return found != Numbers.end() ? std::optional(found->second) : std::nullopt;
  }

  bindings::BindableProperty<bool> Available;
  std::set<std::string, std::less<>> Enabled;
  std::map<std::pair<std::string_view, std::string_view>, int> Numbers;  // by flag and parameter
  std::vector<std::shared_ptr<IFeatureSetting>> Settings;

 private:
  const std::vector<std::shared_ptr<IFeatureSetting>>& FeatureSettings() const override { return Settings; }
};

}  // namespace qs::app
