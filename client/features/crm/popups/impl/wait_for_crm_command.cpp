/*
 * Keeps a waiting popup on the screen while the backend handles a click on a CRM, then passes on
 * what the click has granted. Run opens the popup through Cover, waits for the promise of the
 * click, refreshes the models that the granted targets touch and collects reward packs. Navigation
 * and the reveal of a pack come last, after the popup has been told to close. If a wait fails, the
 * error reporter gets the failure together with a callback that takes over what happens next.
 */
#include "client/features/crm/popups/impl/wait_for_crm_command.h"

#include <algorithm>
#include <utility>

#include "api/crm/records.h"
#include "base/promise_bridge.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_kinds.h"
#include "client/features/crm/game_ui_crm_command.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::crm {
namespace {

using views::ViewDefinitions;

// The backend can answer before the waiting popup has replaced the popup of the CRM. It is then closed once it is open.
Task<> CloseWaitingPopup(views::IQuellstarViewManager& viewManager, Task<> opening) {
  try {
    co_await opening;
  } catch (const Exception&) {
    co_return;  // it has not opened
  }
  // The closing below names a layer and not a view, so without this check it could hit another
  // view that has taken the layer meanwhile.
  if (!viewManager.IsViewOpen(*ViewDefinitions::WaitForCrm)) co_return;
  viewManager.CloseViewOnLayerWithoutOrientationChange(ViewDefinitions::WaitForCrm->LayerId);
}

bool Grants(const CrmClickResult& click, CrmTargetKind kind) {
  return std::ranges::any_of(click.TargetsToAward, [&](const auto& each) { return KindOf(each) == kind; });
}

// Looks at the type of the currency instead of the kind of the target. The cast gives null for
// other targets, and a currency target without a value counts as no match.
bool GrantsDiamonds(const CrmClickResult& click) {
  return std::ranges::any_of(click.TargetsToAward, [](const auto& each) {
    const auto currency = std::dynamic_pointer_cast<api::crm::ICrmCurrencyTarget>(each);
    return currency && currency->Value && currency->Value->Type == "diamonds";
  });
}

// The waiting popup. It has no exit, so it also closes if the wait is given up.
class Cover {
 public:
  explicit Cover(const std::shared_ptr<views::IQuellstarViewManager>& viewManager)
      : _viewManager(viewManager), _opening(viewManager->OpenViewAsync(ViewDefinitions::WaitForCrm, nullptr)) {}
  Cover(const Cover&) = delete;
  // A destructor cannot wait, so the closing is spawned and takes the opening task with it.
  // Nothing is closed once the view manager is gone.
  ~Cover() {
    const auto viewManager = _viewManager.lock();
    if (viewManager && !_staysOpen) Spawn(CloseWaitingPopup(*viewManager, std::move(_opening)));
  }
  void StayOpen() { _staysOpen = true; }

 private:
  const std::weak_ptr<views::IQuellstarViewManager> _viewManager;  // an error popup can hold the cover for longer
  Task<> _opening;
  bool _staysOpen = false;
};

}  // namespace

Task<> WaitForCrmCommand::Run(CrmClickResult click) {
  // Checked after each wait, so that a cancelled command no longer touches its models or reports
  // an error.
  const CancellationToken token = Token();
  const auto fail = [this](std::exception_ptr failure, Action callback) {
    _errors.Report(errors::QsError::UnableToCollectReward().CloneWithException(std::move(failure)),
                   std::move(callback));
  };
  // Shared, so that the callback of an error can take the cover over and keep the popup up until
  // then.
  auto cover = std::make_shared<Cover>(_viewManager.lock());
  std::exception_ptr failure;
  try {
    co_await ToTask(std::move(click.ClickPromise));
  } catch (...) {
    // Kept instead of reported here, because the check for cancellation has to come first.
    failure = std::current_exception();
  }
  if (token.IsCancelled()) co_return;
  if (failure) co_return fail(failure, [cover = std::move(cover)]() mutable { cover.reset(); });

  // Comes before the collection, so the balances are refreshed even if collecting the packs fails.
  ShowGrants(click);
  rewards::UncollectedRewardsCollectionResult collected;
  if (Grants(click, CrmTargetKind::RewardPack)) {
    try {
      collected = co_await ToTask(_collection.GetLatestUncollectedRewardsAndCollectRewardsFromSourceType(
          rewards::RewardSourceType::Crm, false));
    } catch (...) {
      failure = std::current_exception();
    }
    if (token.IsCancelled()) co_return;
    if (failure) {
      cover->StayOpen();  // the restart removes it
      co_return fail(failure, _restarts.RestartAction());
    }
  }

  cover.reset();
  if (const auto target = click.TargetToNavigate()) _navigation.Execute(target, click.CrmItem->OfferId());
  if (collected.IsRewardPackPayloadAvailable()) _reveal.Execute(collected.Payload);
}

// Asks whether a kind occurs at all, so two coin targets lead to one synchronisation of the coins.
void WaitForCrmCommand::ShowGrants(const CrmClickResult& click) {
  using wallet::CurrencyType;
  if (Grants(click, CrmTargetKind::Coins)) _wallets.SynchroniseDisplayBalance(CurrencyType::Coins);
  if (Grants(click, CrmTargetKind::ZarnelPoints)) _wallets.SynchroniseDisplayBalance(CurrencyType::Zarnel);
  if (Grants(click, CrmTargetKind::Gems)) _wallets.SynchroniseDisplayBalance(CurrencyType::Gems);
  if (GrantsDiamonds(click)) _wallets.SynchroniseDisplayBalance(CurrencyType::Diamonds);
  if (Grants(click, CrmTargetKind::AllocatedItem)) _allocatedItems.UpdateAllocatedItems();
  if (Grants(click, CrmTargetKind::LiveOpsCollectible)) Spawn(_liveOps.Refresh());
}

}  // namespace qs::crm
