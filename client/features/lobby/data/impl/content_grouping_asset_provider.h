/*
 * Implements the choice of a group's header and its decoration. It keeps no state between calls
 * apart from the reporter: the organizer, configuration and skins are passed in.
 */
#pragma once

#include <string>

#include "base/container.h"
#include "client/core/errors/error.h"
#include "client/features/lobby/data/content_grouping_asset_provider.h"

namespace qs::errors {
class IErrorReporter;
}

namespace qs::lobby {

class ContentGroupingAssetProvider final : public Object, public IContentGroupingAssetProvider {
 public:
  // Calling one of these yields the error, to which ReportSilently adds the exception of the case
  // at hand.
  static constexpr errors::CataloguedError DecorateGameTileGroupError{"DECORATE_GAME_TILE_GROUP_ERROR"};
  static constexpr errors::CataloguedError DynamicGameTileGroupError{"DYNAMIC_GAME_TILE_GROUP_ERROR"};

  const GameObject* GetGameTileGroupAsset(const IGameTilesGroupOrganizer& organizer,
                                          const GameTileGroupConfiguration& configuration,
                                          const SubcategoryPtr& subcategory) override;
  Task<> DecorateGameTileGroup(std::shared_ptr<views::FeatureSkinPlaceholderHelper> skins, GameObject& header,
                               CancellationToken token) override;

 private:
  // The detail is appended to the message as it is, so it must bring its own leading space.
  void ReportMissingHeader(api::init::ISubcategory& subcategory, const std::string& detail);
  void ReportSilently(const errors::Error& error, std::exception_ptr failure);

  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
};

}  // namespace qs::lobby
