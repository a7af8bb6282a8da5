#pragma once

#include "client/features/slots/game_model.h"

namespace qs::slots {

// Knows no games. A fake derives from it and overrides what its test needs.
class EmptyGameModel : public IGameModel {
 public:
  TileList CurrentCategoryTiles() const override { return {}; }
  SubcategoryList Subcategories() const override { return {}; }
  std::vector<Game> Games() const override { return {}; }
  Game GetGame(int) const override { return nullptr; }
  Game GetGameConfigurationWithTileId(int) const override { return nullptr; }
  std::shared_ptr<api::init::ICrmTileConfiguration> GetCrmTileConfiguration(std::string_view) const override {
    return nullptr;
  }
  Game GetGameTileConfiguration(int) const override { return nullptr; }
  std::shared_ptr<api::init::ISubcategory> GetSubcategoryData(int) const override { return nullptr; }
};

}  // namespace qs::slots
