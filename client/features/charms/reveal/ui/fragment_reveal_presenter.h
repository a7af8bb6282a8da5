/*
 * Declares the presenter that joins the reveal view to the models, downloads and commands around
 * it. Its payload says whether to summon, to show a given result or to apply waiting fragments,
 * and the private coroutines turn that into one result for the view. The services are injected as
 * references when the presenter is constructed, so forward declarations are enough for them here.
 */
#pragma once

#include <exception>
#include <memory>

#include "base/task.h"
#include "client/features/charms/parts/fragment_reveal_payload.h"
#include "client/features/charms/reveal/ui/fragment_reveal_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::shop {
class IOpenShopCommands;
}
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::charms {

// CharmsIconsDownloadManager is used below too but not declared here; it has to come in with one
// of the includes.
class CharmsCharactersDownloadManager;
class CharmsMainAssetDownloadManager;
class CharmsModel;
class CharmsSelectedModel;
class CharmsUpgradeFlowController;
class ICharmsJourneysTutorialManager;
class ShardsTradeModel;
class ShowCharmsHubCommand;
class ShowFragmentsRevealViewCommand;
class ShowShardsViewCommand;

// Performs the summon for which it was opened, or applies the fragments that wait, and shows what that has brought.
// What the player gets is his even if he leaves before the answer.
class FragmentRevealPresenter final : public views::BasePresenter<FragmentRevealView>,
                                      public views::PayloadKeeper<FragmentRevealPayload> {
 public:
  void Initialize() override;

 private:
  // Spawned by Initialize and awaited by nobody, so it deals with a failed request itself through
  // ShowFailure.
  Task<> Reveal();
  // Picks the source by the type held in the payload: a trade, the stored result without any
  // request, or an upgrade.
  Task<CharmsUpgradeResult> GetResult();
  // Loads characters for new charms only. Takes the list by value, so the coroutine has its own
  // copy across its waits.
  Task<RevealArt> LoadArt(SummaryFragmentList fragments);
  // Stays silent on a cancellation, which is no error.
  void ShowFailure(std::exception_ptr failure);
  void AdvanceTutorial();

  void OnContinueClicked();
  void OnNewCharmShown(const std::shared_ptr<CharmData>& charm);
  void OnBackClicked();
  void OnHubClicked();
  // Opens a new reveal for the same offer if it can be performed, else shows the tooltip that
  // leads to the shop.
  void OnTradeClicked(int tradeActionId);
  void OnGetMoreShardsClicked();

  ShowCharmsHubCommand& _showHub = Inject<ShowCharmsHubCommand>();
  ShowFragmentsRevealViewCommand& _showReveal = Inject<ShowFragmentsRevealViewCommand>();
  ShowShardsViewCommand& _showShards = Inject<ShowShardsViewCommand>();
  ShardsTradeModel& _shards = Inject<ShardsTradeModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  CharmsMainAssetDownloadManager& _fragmentArt = Inject<CharmsMainAssetDownloadManager>();
  CharmsIconsDownloadManager& _icons = Inject<CharmsIconsDownloadManager>();
  CharmsSelectedModel& _selected = Inject<CharmsSelectedModel>();
  CharmsCharactersDownloadManager& _characters = Inject<CharmsCharactersDownloadManager>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  shop::IOpenShopCommands& _shop = Inject<shop::IOpenShopCommands>();
  CharmsModel& _charms = Inject<CharmsModel>();
  CharmsUpgradeFlowController& _upgrades = Inject<CharmsUpgradeFlowController>();
  ICharmsJourneysTutorialManager& _tutorial = Inject<ICharmsJourneysTutorialManager>();

  // Set by the first accepted tap on the trade button and not reset, so one presenter opens at
  // most one further summon.
  bool _hasSummonedAgain = false;
};

}  // namespace qs::charms
