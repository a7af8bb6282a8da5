/*
 * Declares the factory, which maps flag names to settings objects it creates once.
 */
#pragma once

#include <string_view>

#include "base/object.h"
#include "base/ordered_map.h"
#include "client/core/app/settings_factory.h"

namespace qs::app {

class SettingsFactory final : public Object, public ISettingsFactory {
 public:
  SettingsFactory();
  std::shared_ptr<IFeatureSetting> Create(const api::init::FeatureFlag& flag) override;

 private:
  template <class... Settings>
  void Add() {
    for (std::shared_ptr<IFeatureSetting> each : {std::shared_ptr<IFeatureSetting>(std::make_shared<Settings>())...}) {
      // If two classes had the same Id, the later one would replace the earlier.
      _settings[each->Id()] = each;
    }
  }

  // The keys are views, so the text behind Id must outlive the map.
  OrderedMap<std::string_view, std::shared_ptr<IFeatureSetting>> _settings;
};

}  // namespace qs::app
