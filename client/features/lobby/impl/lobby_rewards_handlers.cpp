/*
 * Picks the popup that offers the player's uncollected rewards and lists the handlers that do so.
 * They share a base that listens for changes in the rewards and missions, holds the filters and
 * opens the popup. In TryExecuteAction() a handler checks its preconditions, narrows the full list
 * to its own share and hands that to TryOffer(). The result is true only if a popup was opened;
 * otherwise the subscriptions cover the events that can change the answer.
 */
#include <utility>

#include "client/core/app/server_time_provider.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/payments/payment_receipt_model.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/rewards/uncollected_rewards_handler.h"
#include "client/features/rewards/uncollected_rewards_model.h"
#include "client/features/rewards/uncollected_rewards_utilities.h"
#include "client/features/zarnel/zarnel_strikes_extensions.h"
#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/popups/listening_handler.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::popups {
namespace {

using missions::IMissionsModel;
using missions::PersistenceExtensions;
using rewards::IUncollectedRewardsModel;
using rewards::RewardSourceType;
using rewards::UncollectedRewardSeq;
using views::ViewDefinitions;
using zarnel::IZarnelStrikesModel;
using zarnel::ZarnelStrikesExtensions;

// Base for handlers whose rewards can be classified only after the missions are loaded.
class MissionRewardsHandler : public ListeningHandler {
 protected:
  // Calls the virtual MissionNews(), so it must not run from a base constructor, where an override
  // in a derived handler would not be reached.
  void Subscribe() override {
    TryOn(_rewards.Updated);
    TryOn(MissionNews());
    TryWhenTrue(_missions.MissionsReceived().OnChange);
  }
  // The event that tells a handler its mission data has changed. A handler that depends on another
  // model overrides it; the other two subscriptions stay the same.
  virtual Event<>& MissionNews() { return _missions.MissionsUpdatedPostprocess; }

  // Both conditions matter: before the missions arrive, a reward of a running mission could not be
  // told from a leftover one, and with no rewards there is nothing to filter.
  bool HasRewardsToSort() const {
    return _missions.MissionsReceived().Value() && !_rewards.UncollectedRewards().empty();
  }
  UncollectedRewardSeq All() const { return _rewards.UncollectedRewards(); }
  UncollectedRewardSeq From(RewardSourceType source) const {
    return rewards::UncollectedRewardsUtilities::FilterBySourceTypes(All(), {source});
  }

  // Returns false if there are no rewards.
  bool TryOffer(const views::CataloguedView& popup, const UncollectedRewardSeq& rewards) {
    // The filtered sequence is turned into a list of its own, which is then moved into the
    // payload. The popup therefore gets the rewards as they were at this moment.
    UncollectedRewardList waiting = rewards.ToVector();
    if (waiting.empty()) return false;
    _viewManager.OpenView(popup, {.Payload = views::Payload(std::move(waiting))});
    return true;
  }

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

 private:
  IUncollectedRewardsModel& _rewards = Inject<IUncollectedRewardsModel>();
  IMissionsModel& _missions = Inject<IMissionsModel>();
};

// Offers the rewards that have no screen of their own, or whose mission is over.
class LobbyUncollectedRewardsHandler final : public MissionRewardsHandler {
 public:
  bool TryExecuteAction() override {
    // A pending receipt call also holds the offer back, since the list below includes rewards from
    // payment transactions.
    if (!HasRewardsToSort() || _receipts.IsPaymentReceiptCallPending()) return false;
    // Two filters run in turn: the first uses the active persistence missions, the second the
    // live-ops events. The rewards from the four named sources are then added straight from the
    // full list, so neither filter applies to them. With two leftovers, one Crm reward and one
    // DailyBonus reward, the popup gets four entries in that order.
    const auto leftOver =
        PersistenceExtensions::FilterByInactivePersistenceMissions(All(), _persistence.AllActivePersistenceMissions());
    return TryOffer(ViewDefinitions::UncollectedPersistenceRewards,
                    PersistenceExtensions::FilterOutFinishedLiveOpsEvents(leftOver, _liveOps)
                        .Concat(From(RewardSourceType::Crm))
                        .Concat(From(RewardSourceType::PaymentsTransaction))
                        .Concat(From(RewardSourceType::ItemConsumeBonus))
                        .Concat(From(RewardSourceType::DailyBonus)));
  }

 private:
  persistence_missions::IPersistenceModel& _persistence = Inject<persistence_missions::IPersistenceModel>();
  liveops::ILiveOpsModel& _liveOps = Inject<liveops::ILiveOpsModel>();
  payments::IPaymentReceiptModel& _receipts = Inject<payments::IPaymentReceiptModel>();
};

// Offers the strike rewards that are ready to collect. The first filter selects by the strikes
// model and the second by server time, so rewards that exist but are not ready yet give an empty
// list and no popup.
class ZarnelStrikesDailyRewardsCollectionHandler final : public MissionRewardsHandler {
 public:
  bool TryExecuteAction() override {
    if (!IsEnabled() || !HasRewardsToSort()) return false;
    const auto leftOver = ZarnelStrikesExtensions::FilterZarnelStrikesObjectiveCountRewards(_strikes, All());
    return TryOffer(ViewDefinitions::ZarnelStrikesDailyRewardsCollectionPopup,
                    ZarnelStrikesExtensions::FilterRewardsReadyToCollect(leftOver, _serverTime));
  }

 private:
  IZarnelStrikesModel& _strikes = Inject<IZarnelStrikesModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
};

// If the backend pays the final rewards in the background, the handler only informs the player of that.
class ZarnelStrikesFinalOrbHandler final : public MissionRewardsHandler {
 public:
  bool TryExecuteAction() override {
    if (!IsEnabled()) return false;
    // With the feature on, the ordinary offer is never tried, and neither loaded missions nor
    // uncollected rewards are needed. With it off, three uncollected rewards of which none comes
    // from ZarnelStrikeReward pass HasRewardsToSort(), but TryOffer() gets an empty list and
    // returns false.
    if (_asyncRewards.IsFeatureEnabled()) return TryTellOfAsyncRewards();
    return HasRewardsToSort() &&
           TryOffer(ViewDefinitions::ZarnelStrikesFinalOrbPopup, From(RewardSourceType::ZarnelStrikeReward));
  }

 private:
  // Both paths of this handler depend on the strikes, so it listens to their updates instead of
  // the missions' own.
  Event<>& MissionNews() override { return _strikes.ZarnelStrikesUpdated; }

  bool TryTellOfAsyncRewards() {
    if (!_strikes.AsyncRewardsInProgress()) return false;
    // The model is told before the view opens, so anything that reacts to the opening finds this
    // already recorded.
    _strikes.AsyncPopupShown();
    _viewManager.OpenView(ViewDefinitions::ZarnelStrikesAsyncRewardsPopup);
    return true;
  }

  IZarnelStrikesModel& _strikes = Inject<IZarnelStrikesModel>();
  zarnel::IZarnelStrikesAsyncRewardsModel& _asyncRewards = Inject<zarnel::IZarnelStrikesAsyncRewardsModel>();
};

// Puts the two models that the base class injects ahead of the handler's own, so a slot below
// names only what its handler adds.
template <class Handler, class... Needed>
constexpr HandlerMaker kMake = MakeHandler<Handler, IUncollectedRewardsModel, IMissionsModel, Needed...>;

const HandlerSlot kLobbyRewardsHandlersSlots[] = {
    {"LobbyUncollectedRewardsHandler", kMake<LobbyUncollectedRewardsHandler, persistence_missions::IPersistenceModel,
                                             liveops::ILiveOpsModel, payments::IPaymentReceiptModel>},
    {"ZarnelStrikesDailyRewardsCollectionHandler",
     kMake<ZarnelStrikesDailyRewardsCollectionHandler, IZarnelStrikesModel>},
    {"ZarnelStrikesFinalOrbHandler",
     kMake<ZarnelStrikesFinalOrbHandler, IZarnelStrikesModel, zarnel::IZarnelStrikesAsyncRewardsModel>},
};

}  // namespace
}  // namespace qs::popups
