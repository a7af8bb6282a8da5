#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::account {
class IUserFlagsModel;
}
namespace qs::views {
class CataloguedView;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::collectables {

class CollectablesJackpotItemUpgradeHelper;
class CollectablesPrestigeFacade;
class ICollectablesAlbumUpgradeModel;
class ICollectablesModel;
class IWildCardJourneysTutorialManager;
class IWildcardsModel;

// Opens a popup once in the life of a player.
class CollectablesIntroHandler : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() final;

 protected:
  CollectablesIntroHandler(const views::CataloguedView& popup, const char* seenFlag)
      : _popup(popup), _seenFlag(seenFlag) {}

  virtual bool CanShow() const { return true; }

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

 private:
  account::IUserFlagsModel& _flags = Inject<account::IUserFlagsModel>();
  const views::CataloguedView& _popup;
  const char* const _seenFlag;
};

// In the lobby: there are cards now.
class CollectablesShowWelcomeTutorialPopupHandler final : public CollectablesIntroHandler {
 public:
  CollectablesShowWelcomeTutorialPopupHandler();

 private:
  bool CanShow() const override;

  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
};

// At the home: how to collect them.
class CollectablesShowMainTutorialPopupHandler final : public CollectablesIntroHandler {
 public:
  CollectablesShowMainTutorialPopupHandler();
};

// At the home, once nothing else waits there: the trophies.
class CollectablesTrophiesShowIntroPopupHandler final : public CollectablesIntroHandler {
 public:
  CollectablesTrophiesShowIntroPopupHandler();

 private:
  bool CanShow() const override;

  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  ICollectablesAlbumUpgradeModel& _upgrades = Inject<ICollectablesAlbumUpgradeModel>();
  CollectablesJackpotItemUpgradeHelper& _letters = Inject<CollectablesJackpotItemUpgradeHelper>();
};

// In the lobby: the player's first wildcard.
class CollectablesWildCardsObtainedTutorialHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  IWildcardsModel& _wildcards = Inject<IWildcardsModel>();
  IWildCardJourneysTutorialManager& _tutorial = Inject<IWildCardJourneysTutorialManager>();
};

// At the home: where his wildcards are.
class WildCardTooltipTutorialJourneyHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  IWildcardsModel& _wildcards = Inject<IWildcardsModel>();
  IWildCardJourneysTutorialManager& _tutorial = Inject<IWildCardJourneysTutorialManager>();
  CollectablesPrestigeFacade& _prestige = Inject<CollectablesPrestigeFacade>();
};

}  // namespace qs::collectables
