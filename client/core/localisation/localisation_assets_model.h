#pragma once

#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/event.h"
#include "base/task.h"
#include "client/core/localisation/language_table.h"

namespace qs::localisation {

// Loads the texts: first those shipped with the application, then the files that the backend lists.
class ILocalisationAssetsModel {
 public:
  virtual ~ILocalisationAssetsModel() = default;

  Event<const std::shared_ptr<LanguageTable>&> LocalizationTextLoaded;

  // Falls back to English if the application has no file for the language.
  virtual void LoadEmbeddedLanguage(const std::string& languageCode) = 0;
  // Downloads the selected language's texts. Keeps the current texts if the backend lists none.
  virtual Task<> DownloadAssets(CancellationToken cancellation = {}) = 0;
  // Returns another text file of the localisation assets; empty if the backend lists no such file.
  virtual Task<std::string> GetAsset(std::string assetName, CancellationToken cancellation = {}) = 0;
  // Deletes the file that GetAsset returned last from the cache. Call it if the file is corrupt.
  virtual void DeleteCachedAsset() = 0;
  virtual void SetSelectedLanguage(std::string languageCode) = 0;
};

}  // namespace qs::localisation
