/*
 * Checks what the presenter of the reveal screen does with the rewards when the player leaves it.
 * Open builds the payload, opens the view and attaches a presenter through the binder; taps and
 * timeline events then drive it, and the outcome is read from the recorded flights, the counters,
 * the requests to close and the notes in _owners->Given. The constructor leaves a reward paid but
 * not yet counted, so counters that stay at 0 show that they are still held back, and a rise shows
 * that they have been let go.
 */
#include "client/features/rewards/reveal/ui/reward_packs_reveal_presenter.h"

#include "client/core/app/ui_state_model.h"
#include "client/features/rewards/reveal/test/reveal_fixture.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class RevealPresenterTest : public RevealFixture {
 protected:
  RevealPresenterTest() {
    Container& container = _stage.Container();
    _owners->UnopenedBoxes = 3;
    container.Bind<views::PresenterBinder>();
    Get<views::PresenterBinder>().Bind<RewardPacksRevealView, RewardPacksRevealPresenter>();
    // The backend has paid, but the counters still show 0.
    Load({Entry(1, samples::Coins())});
    Model().CollectReward(Model().UncollectedRewards().at(0));
    AnswerCollect();
  }

  RewardPacksRevealShowcaseView& Open(std::vector<std::shared_ptr<IReward>> rewards,
                                      RewardPacksRevealPayload payload = {}, bool onOrientationChange = false) {
    payload.RewardPacksPayload = std::make_shared<RewardPacksPayload>(
        RewardSeq{samples::Pack("reward_pack_gold", rewards)}, onOrientationChange);
    // Moved last, because the pack above is built from the same list.
    payload.TotalRewards = std::move(rewards);
    _view = &_stage.Open<RewardPacksRevealView>();
    const auto presenter = Get<views::PresenterBinder>().CreatePresenter(
        *_view, views::Payload(std::make_shared<const RewardPacksRevealPayload>(std::move(payload))));
    // _closings keeps adding up over several calls of Open within one test.
    std::dynamic_pointer_cast<views::ViewPresenter>(presenter)->CloseViewRequested += [this] { ++_closings; };
    return *_view->Showcase;
  }
  static std::shared_ptr<IReward> CardBox() { return samples::Box(0, false); }

  Handle<RewardPacksRevealView> _view;
  int _closings = 0;
};

TEST_F(RevealPresenterTest, FliesTheRewardsWhenThePlayerCollects) {
  // Starts at a number the callback would not produce, so that 0 proves both that it ran and that
  // it ran before the first flight.
  std::size_t flownBefore = 9;
  auto& showcase = Open({samples::Coins(), samples::Gems()},
                        {.OnRewardPackRevealCompleted = [&] { flownBefore = _flights.size(); }});
  EXPECT_TRUE(Get<app::IUIStateModel>().GetActiveStatus(app::UIState::RewardPackReveal));
  EXPECT_FALSE(Animations().CanCreateAnimation());

  // Read before the tap, since the flights must start where the button was.
  const Vector3 button = showcase.CloseButton->Rect().Position();
  _stage.Tap(showcase.CloseButton);
  EXPECT_EQ(flownBefore, 0u);
  EXPECT_THAT(Flown(), ElementsAre(ItemType::Coins, ItemType::Gems));
  EXPECT_EQ(_flights[0]->From, button);
  EXPECT_EQ(_closings, 1);
  // Neither closing nor destroying the view may move the counters; the landings below do.
  EXPECT_THAT(Counters(), ElementsAre(0, 0, 0, 0));
  DestroyNow(_view->Owner());
  EXPECT_THAT(Counters(), ElementsAre(0, 0, 0, 0));
  Land(0);
  Land(1);
  EXPECT_THAT(Counters(), ElementsAre(100, 20, 0, 0));
  EXPECT_FALSE(Get<app::IUIStateModel>().GetActiveStatus(app::UIState::RewardPackReveal));
}

TEST_F(RevealPresenterTest, LetsTheCountersGoWhenItIsRemovedBeforeThePlayerCollects) {
  Open({samples::Coins()});
  // No tap has handed the rewards over, so the removal itself must lift the block on collection
  // animations.
  DestroyNow(_view->Owner());
  EXPECT_TRUE(Animations().CanCreateAnimation());
}

TEST_F(RevealPresenterTest, HandsTheRewardsOverOnceHoweverItIsLeft) {
  _owners->SetCardsAvailable(true);
  const auto bonus = samples::Value(RewardType::ExtraZarnelBonus, 2);
  const auto collect = [this] { _stage.Tap(_view->Showcase->CloseButton); };
  const auto openLab = [this] { _view->OpenLabClicked(); };
  const auto replace = [this] { _view->OnTransitionOutStarted(); };
  // Each way ends with the transition out, which hands over by itself if nothing before has. The
  // exact count of 1 catches a bonus that is lost as well as one that is given twice, as openLab,
  // openLab, replace could do with its three chances.
  for (const std::vector<std::function<void()>>& steps : {std::vector<std::function<void()>>{replace},
                                                          {collect, replace},
                                                          {openLab, openLab, replace},
                                                          {openLab, collect, replace},
                                                          {collect, openLab, replace}}) {
    _owners->Given.clear();
    Open({samples::Coins(), bonus});
    for (const auto& each : steps) each();
    DestroyNow(_view->Owner());
    EXPECT_EQ(std::ranges::count(_owners->Given, "bonuses 2"), 1);
  }
}

TEST_F(RevealPresenterTest, FliesTheRewardsOfAPortraitGameOnceTheScreenHasTurned) {
  auto& showcase = Open({samples::Coins()}, {}, true);
  _stage.Tap(showcase.CloseButton);
  EXPECT_THAT(Flown(), IsEmpty());
  _orientation->OrientationChanged(true);
  EXPECT_THAT(Flown(), ElementsAre(ItemType::Coins));
}

TEST_F(RevealPresenterTest, LeadsToTheCollectables) {
  _owners->SetCardsAvailable(true);
  auto& showcase = Open({samples::Coins(), CardBox()});
  _stage.RaiseEvent(_view->Timeline, "RewardsRevealed");
  EXPECT_EQ(_stage.TextOf(showcase.UnopenedBoxCount), "3");
  _stage.Tap(showcase.LabButton);
  EXPECT_THAT(Flown(), IsEmpty());
  // Without a flight there is no landing to wait for, so the counter jumps to 100 at once.
  EXPECT_EQ(Counters()[0], 100);
  EXPECT_THAT(_owners->Given, ElementsAre("a click", "a visit"));
  EXPECT_EQ(_closings, 0);
}

TEST_F(RevealPresenterTest, OpensTheCollectablesAfterwardsOnlyWhileTheyAreAvailable) {
  for (const bool isAvailable : {false, true}) {
    if (isAvailable) _owners->SetCardsAvailable(true);
    _stage.Tap(Open({samples::Coins()}, {.ShouldOpenCollectablesHomeAfterReveal = true}).CloseButton);
    // Still 1 in the second round: there the visit takes the place of the request to close.
    EXPECT_EQ(_closings, 1);
    EXPECT_EQ(std::ranges::count(_owners->Given, "a visit"), isAvailable ? 1 : 0);
    DestroyNow(_view->Owner());
  }
}

TEST_F(RevealPresenterTest, HidesTheWayToTheCollectables) {
  _owners->SetCardsAvailable(true);
  const auto showsLab = [this](auto&& change, RewardPacksRevealPayload payload = {}) {
    auto& showcase = Open({CardBox()}, std::move(payload));
    // Runs after opening but before the event, so the last case below shows that availability is
    // judged when the rewards are revealed, not when the screen opens.
    change();
    _stage.RaiseEvent(_view->Timeline, "RewardsRevealed");
    const bool isShown = showcase.LabButton->Owner().IsActive();
    DestroyNow(_view->Owner());
    return isShown;
  };
  EXPECT_TRUE(showsLab([] {}));
  EXPECT_FALSE(showsLab([] {}, {.ShouldHideCollectablesButton = true}));
  EXPECT_FALSE(showsLab([this] { _owners->SetCardsAvailable(false); }));
}

TEST_F(RevealPresenterTest, RemembersAZappyWinBeforeAnyOrbIsOpen) {
  api::shared::AllocatedItem win;
  win.ItemType = api::shared::AllocatedItemType::Label;
  win.InternalName = "coin_zappy";
  Open({samples::Item(win)});
  // No timeline event has been raised, so opening alone must have asked.
  EXPECT_THAT(_neighbours->Asked, ElementsAre("zappy"));
}

}  // namespace
}  // namespace qs::rewards
