#pragma once

#include <initializer_list>
#include <memory>
#include <string>
#include <utility>

#include "client/core/localisation/impl/localization_manager.h"

namespace qs::localisation {

// Creates a localisation manager with the texts that a test needs:
// ApplicationFacade::Initialize({.LocalizationManager = MakeTexts({{"POPUP:TITLE", "Level {0}"}})});
inline std::shared_ptr<ILocalizationManager> MakeTexts(
    std::initializer_list<std::pair<std::string, std::string>> texts) {
  auto translations = Make<LocalizationManager>();
  translations->SetLocalisation("en", std::make_shared<LanguageTable>(texts.begin(), texts.end()));
  return translations;
}

}  // namespace qs::localisation
