/*
 * Turns the box id of a wildcard into a choice of cards, and the chosen card into an upgrade
 * request followed by its animation. SetPayload has to come before Initialize, which looks the
 * wildcard up by that id. What the lookup finds is kept in fields, and later calculations use
 * those fields.
 */
#pragma once

#include <cstdint>

#include "client/features/collectables/wildcards/ui/collectables_wildcards_home_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::errors {
class IErrorReporter;
}

namespace qs::collectables {

class ICollectablesModel;
class IOpenCollectablesCommand;
class IWildCardJourneysTutorialManager;
class IWildcardsModel;

// The player chooses the card to which a wildcard adds its points. Takes the wildcard's box id.
class CollectablesWildcardsHomePresenter final : public views::BasePresenter<CollectablesWildcardsHomeView>,
                                                 public views::IPayloadReceiver<std::int64_t> {
 public:
  void SetPayload(std::int64_t boxId) override { _boxId = boxId; }
  void Initialize() override;

 private:
  CollectablesWildcardsHomeViewModel CreateViewModel();
  WildcardUpgrade UpgradeOf(const Item& item) const;
  void ShowNewRewards();
  void OpenHome();
  void OnUpgradeItemSelected(int itemId);
  Task<> Upgrade(std::shared_ptr<Item> item);

  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  IOpenCollectablesCommand& _openCollectables = Inject<IOpenCollectablesCommand>();
  IWildCardJourneysTutorialManager& _tutorial = Inject<IWildCardJourneysTutorialManager>();
  IWildcardsModel& _wildcards = Inject<IWildcardsModel>();

  std::int64_t _boxId = 0;
  // Written by CreateViewModel together with _setType. Both keep their former values when the
  // wildcard or the set is not found.
  int _wildcardPoints = 0;
  // Turns true at the confirmation and is not set back; from then on ShowNewRewards does nothing.
  bool _isConfirmed = false;
  CollectablesAlbumSetType _setType = CollectablesAlbumSetType::Bronze;
};

}  // namespace qs::collectables
