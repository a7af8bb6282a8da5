/*
 * Declares the presenter between the home view and the models for the offer, the store, the
 * missions and the rewards. Its few fields carry the progress: the cards still in play, the claim
 * under way and three flags for the expiry, the reveal and the replay. The coroutines and the
 * view's events both work on these fields, so a change to one step has to respect what the others
 * expect of them.
 */
#pragma once

#include <optional>

#include "base/task.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_home_view_payload.h"
#include "client/features/offers/rolling_offer/ui/rolling_offer_home_view.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::app {
class IRestartManager;
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::missions {
class IMissionsModel;
struct Mission;
}  // namespace qs::missions
namespace qs::rewards {
class IShowRewardPackRevealCommand;
class IUncollectedRewardsModel;
}  // namespace qs::rewards
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::offers {

class IOpenRollingOfferCommand;
class RollingOfferAnalyticsModel;
class RollingOfferModel;
class RollingOfferStoreModel;

class RollingOfferHomePresenter final : public views::BaseClosablePresenter<RollingOfferHomeView>,
                                        public views::PayloadKeeper<RollingOfferHomeViewPayload> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  using Card = RollingOfferHomeView::Card;

  // Kept for the whole claim, because the rewards fly from the button's position only after the
  // requests have ended.
  struct Claim {
    Card Claimed;
    Vector3 ButtonPosition;
  };

  void OnEnterFocus() override;
  void OnTimeChanged(float);
  void OnInfoButtonClicked(const Card& card);
  void OnRewardLimitCrossed();

  // A claim ends in ShowClaimed or, if the player can try again, in AbandonClaim.
  void OnCtaButtonClicked(const Card& card, Vector3 buttonPosition);
  // This and ClaimFreeCard expect _claim to be set and hold their own pointer to the card.
  Task<> Buy(Card card);
  Task<> RefreshOffer();
  Task<> ClaimFreeCard(Card card);
  rewards::UncollectedRewardSeq WaitingRewardsOf(const RollingOfferCardData& card) const;
  void Reveal(const RollingOfferCardData& card, const rewards::UncollectedRewardsCollectionResult& collected);
  void ShowClaimed();
  void AbandonClaim();

  void OnReplayViewShown();
  Task<> Replay();
  void OnReshuffleAnimationCompleted();

  // Changes the shared card itself, so a table that holds the same pointer sees the new state.
  std::shared_ptr<RollingOfferCardData> UnlockNextCard();
  RollingOfferHomeView::Table CurrentTable() const;
  std::shared_ptr<missions::Mission> FindMission() const;  // null once the backend has removed it
  bool CanReplay() const;

  int _missionId = 0;
  RollingOfferCards _cards;  // the first three are on the table
  // Set by the click. After a purchase whose rewards could not be collected it stays set, so no
  // other card can be claimed before the restart.
  std::optional<Claim> _claim;
  // Does not go back to false. It can become true during a claim, with the popup still to come.
  bool _hasExpired = false;
  // True from the opening of a reveal until the next OnEnterFocus.
  bool _isWaitingForReveal = false;
  // Decides at the end of the shuffle whether the offer opens again or closes.
  bool _isReplayReady = false;

  // These references are bound during construction, so they are ready before Initialize. The
  // forward declarations above are enough for them.
  RollingOfferModel& _offer = Inject<RollingOfferModel>();
  RollingOfferStoreModel& _store = Inject<RollingOfferStoreModel>();
  RollingOfferAnalyticsModel& _analytics = Inject<RollingOfferAnalyticsModel>();
  IOpenRollingOfferCommand& _openOffer = Inject<IOpenRollingOfferCommand>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  rewards::IUncollectedRewardsModel& _uncollected = Inject<rewards::IUncollectedRewardsModel>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IInteractionManager& _loadingPanel = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::offers
