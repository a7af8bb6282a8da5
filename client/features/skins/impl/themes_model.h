/*
 * Holds two theme lists, which init data replaces as a whole and Reset empties. The accessors
 * return references to the lists themselves, so a caller that needs the old themes after the next
 * init data must copy them.
 */
#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/skins/themes_model.h"

namespace qs::network {
class IDataRouterService;
}

namespace qs::skins {

class ThemesModel final : public Model, public IThemesModel {
 public:
  void Initialize() override;
  // Does not raise ThemesUpdated, so listeners are not told that the lists are now empty.
  void Reset() override {
    _defaultThemes.clear();
    _additionalThemes.clear();
  }

  const Themes& DefaultThemes() const override { return _defaultThemes; }
  const Themes& AdditionalThemes() const override { return _additionalThemes; }

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  Themes _defaultThemes;
  Themes _additionalThemes;
};

}  // namespace qs::skins
