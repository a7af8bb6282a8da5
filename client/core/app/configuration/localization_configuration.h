/*
 * Makes the record of localised languages available as a data asset with a single field.
 */
#pragma once

#include "client/core/localisation/localised_languages.h"
#include "engine/assets/data_asset.h"

namespace qs::app {

class LocalizationConfiguration final : public DataAsset {
 public:
  Record<localisation::LocalisedLanguages> LocalisedLanguages{"LocalisedLanguages"};
};

}  // namespace qs::app
