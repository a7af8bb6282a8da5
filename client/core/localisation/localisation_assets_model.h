#pragma once

#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/event.h"
#include "base/task.h"
#include "client/core/localisation/language_table.h"

namespace qs::localisation {

// Where the texts come from: the application itself, then the files that the backend names.
class ILocalisationAssetsModel {
 public:
  virtual ~ILocalisationAssetsModel() = default;

  Event<const std::shared_ptr<LanguageTable>&> LocalizationTextLoaded;

  // English where the application has no file for the language.
  virtual void LoadEmbeddedLanguage(const std::string& languageCode) = 0;
  // The texts of the selected language. Those that are there stay when the backend names none.
  virtual Task<> DownloadAssets(CancellationToken cancellation = {}) = 0;
  // Another text file that comes with the languages; empty when the backend names none.
  virtual Task<std::string> GetAsset(std::string assetName, CancellationToken cancellation = {}) = 0;
  virtual void SetSelectedLanguage(std::string languageCode) = 0;
};

}  // namespace qs::localisation
