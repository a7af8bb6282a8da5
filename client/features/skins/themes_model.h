#pragma once

#include <memory>
#include <vector>

#include "api/shared/forward.h"
#include "base/event.h"

namespace qs::skins {

using Themes = std::vector<std::shared_ptr<api::shared::ITheme>>;

// The themes of the latest init data.
class IThemesModel {
 public:
  virtual ~IThemesModel() = default;

  Event<> ThemesUpdated;

  virtual const Themes& DefaultThemes() const = 0;
  // The first theme of each Zarnel wheel bonus.
  virtual const Themes& AdditionalThemes() const = 0;
};

}  // namespace qs::skins
