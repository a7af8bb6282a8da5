/*
 * Tests the flights of collected items from creation to landing, on a simulated stage whose time
 * moves when a test calls Step, Wait or WaitUntil. The fixture puts fake wallets into the
 * container, resolves the model and creates a controller for the canvas on which the flying items
 * appear as children. A typical test grants a server balance, creates payloads and then watches
 * the canvas children, the order of ids in _arrived and the balance on show, which lags behind the
 * server's until an item lands. Two tests need no fixture: they check the orb's curves and the
 * mapping from rewards to item types.
 */
#include <gmock/gmock.h>

#include "base/scope_guard.h"
#include "client/core/app/configuration/icon_type_configuration.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/assets/testing/fake_cached_texture.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/audio/audio_config.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/fly_ins/animation_target_definition.h"
#include "client/features/fly_ins/collection_animation_component.h"
#include "client/features/fly_ins/collection_animation_extensions.h"
#include "client/features/fly_ins/collection_animation_helper.h"
#include "client/features/fly_ins/collection_animation_model_extension.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/fly_ins/impl/collection_animation_controller.h"
#include "client/features/fly_ins/uncollected_orb_fly_to_position.h"
#include "client/features/rewards/packs/reward_pack_view.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/wallet/testing/fake_wallet_model.h"
#include "client/features/wallet/testing/fake_wallets_model.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/testing/fake_orientation_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/widgets/downloadable_image.h"
#include "client/gui/widgets/incremental_currency_component.h"
#include "engine/graphics/texture.h"
#include "engine/scene/scene.h"
#include "engine/testing/log_lines.h"
#include "engine/ui/line_layout_group.h"

namespace qs::effects {
namespace {

using api::shared::RewardSourceType;
using app::UIState;
using testing::ElementsAre;
using wallet::CurrencyType;

constexpr const char* kSingleIcons = "Assets/AppAssets/Configuration/IconTypeConfiguration.asset";
constexpr const char* kSequentialIcons = "Assets/AppAssets/Configuration/SequentialIconTypeConfiguration.asset";
constexpr const char* kOrbs = "Assets/AppAssets/Configuration/SourceTypeConfiguration.asset";
// Appearing, two seconds of flight and disappearing, with some frames to spare.
constexpr float kFlight = 3.5f;

// A screen with a coin counter, an animation target for it, and the items that fly there.
class CollectionAnimation : public ::testing::Test {
 protected:
  // Puts the fakes into the container before the model is resolved, so that they are there when it
  // asks for its wallets. The three icon configurations are also in place before any test creates
  // an item.
  CollectionAnimation() {
    Container& container = _stage.Container();
    container.Instance(_wallets).As<wallet::IWalletsModel>();
    container.Instance(_orbs).As<wallet::IUncollectedOrbWalletModel>();
    app::BindSlot(container, "CollectionAnimationModel");
    _model = container.Resolve<ICollectionAnimationModel>();
    std::dynamic_pointer_cast<Model>(_model)->Initialize();
    _canvas = _stage.Container().Get<app::MainScene>().CollectionAnimationRoot.Get();
    _controller = container.Create<CollectionAnimationController>(*_canvas);

    _stage.Bundles().Add(kSingleIcons, GrowData<app::CollectionIconTypeConfiguration>());
    _stage.Bundles().Add(kSequentialIcons, GrowData<app::CollectionIconTypeConfiguration>());
    _stage.Bundles().Add(kOrbs, GrowData<app::CollectionSourceTypeConfiguration>());

    GameObject& place = _stage.Canvas().AddChild("Coins");
    place.Rect().SetPosition({300, 200});
    _counter = &place.Add<widgets::IncrementalCurrencyComponent>();
    // Plays the part of the coin display: a change of the shown balance makes the counter count up
    // to it. The handler uses _counter, so a test that destroys the counter clears this event
    // first.
    _wallets->DisplayBalanceChanged += [this](CurrencyType currency, std::int64_t balance) {
      if (currency == CurrencyType::Coins) _counter->IncrementTo(balance);
    };
    _model->RegisterTarget(CollectionItemType::Coins, place.Rect());
    _model->RegisterIncrementalCurrencyComponent(CollectionItemType::Coins, *_counter);
    // Both events write to one list, so a test can check their order as well as their number. A
    // batch of two items that has ended leaves three entries: two ids and a 0.
    _model->AnimationCompleted += [this](std::int64_t id, CollectionItemType) { _arrived.push_back(id); };
    _model->AllAnimationsCompleted += [this] { _arrived.push_back(0); };
    // Lets one frame pass, so that the tests begin with a screen that has already been through an
    // update.
    _stage.Step();
  }

  // Makes a payload of the wanted class with a fixed origin. The flag chooses between the two icon
  // configurations and also decides whether the end of a row waits for the counter.
  template <class Payload = CollectionAnimationPayload>
  static std::shared_ptr<Payload> Fly(CollectionItemType type, bool isSequential = false) {
    auto payload = std::make_shared<Payload>();
    payload->From = {10, 20, 30};
    payload->CollectionItemType = type;
    payload->IsInSequentialAnimation = isSequential;
    return payload;
  }
  // Simulates the backend granting coins.
  void Grant(std::int64_t coins) { _wallets->SetServerBalance(CurrencyType::Coins, coins); }
  // The balance on show, which may be lower than the one set by Grant while a flight holds it
  // back.
  std::int64_t ShownCoins() const { return _wallets->DisplayBalance(CurrencyType::Coins); }

  // Declared first and therefore destroyed last, because the model and the controller below come
  // from its container.
  views::ViewStage _stage;
  std::shared_ptr<wallet::FakeWalletsModel> _wallets = Make<wallet::FakeWalletsModel>();
  std::shared_ptr<wallet::FakeOrbWallet> _orbs = Make<wallet::FakeOrbWallet>();
  std::shared_ptr<ICollectionAnimationModel> _model;
  std::shared_ptr<CollectionAnimationController> _controller;
  Handle<GameObject> _canvas;
  Handle<widgets::IncrementalCurrencyComponent> _counter;
  std::vector<std::int64_t> _arrived;  // animation ids; 0 marks AllAnimationsCompleted
};

// The fixture's Fly sets an origin, so it is taken away again here; the item then has to start at
// the canvas's own position.
TEST_F(CollectionAnimation, BeginsInTheMiddleOfTheScreenUnlessItHasAnOrigin) {
  const auto coins = Fly(CollectionItemType::Coins);
  coins->From.reset();
  _model->CreateCollectionAnimation(coins);
  EXPECT_EQ(_canvas->Child(0).Rect().Position(), _canvas->Rect().Position());
}

// The target sits in a row that was built in this very frame, so the layout may still move it. To
// must therefore equal the position after the step, not the one at registration.
TEST_F(CollectionAnimation, FliesToACounterThatHasAppearedInTheSameFrame) {
  GameObject& bar = _stage.Canvas().AddChild("Bar");
  bar.Rect().SetSize(Axis::Horizontal, 400);
  bar.Add<HorizontalLayoutGroup>();
  RectTransform& place = bar.AddChild("OtherCoins").Rect();
  bar.AddChild("Gems");
  _model->RegisterTarget(CollectionItemType::Coins, place);
  const auto coins = Fly(CollectionItemType::Coins);
  // Replaces the fixture's coin target at 300, 200, since the registration above was the later one
  // for Coins.
  _model->CreateCollectionAnimation(coins);
  _stage.Step();
  EXPECT_EQ(coins->To, place.Position());
}

TEST_F(CollectionAnimation, LetsCoinsFlyToTheirCounterBeforeItCounts) {
  const auto coins = Fly(CollectionItemType::Coins);
  Vector3 landed;
  // Reads the position inside the callback because the icon is still on the canvas at that moment;
  // after the flight it is gone.
  coins->AnimationCompleteCallback = [&] { landed = _canvas->Child(0).Rect().Position(); };
  Grant(1234);
  _model->CreateCollectionAnimation(coins);
  _wallets->SynchroniseDisplayBalance(CurrencyType::Coins);  // other code may synchronise during the flight

  ASSERT_EQ(_canvas->ChildCount(), 1);
  // The start takes X and Y from the payload, but Z from the canvas: the 30 set by Fly is dropped,
  // so the item lies in the canvas's plane.
  EXPECT_EQ(_canvas->Child(0).Rect().Position(), Vector3(10, 20, _canvas->Rect().Position().Z));
  _stage.Wait(1);
  // The server has 1234 coins and a synchronisation was asked for above, yet the display stays at
  // 0 because the flight holds it back.
  EXPECT_EQ(ShownCoins(), 0);
  EXPECT_TRUE(_model->HasActiveCollectionAnimation());
  _stage.WaitUntil([&] { return !_arrived.empty(); });
  // Compares in the plane and with a small tolerance, as the icon need not stop at exactly 300,
  // 200.
  EXPECT_LT((landed.Flat() - Vector2{300, 200}).Length(), 0.1f);
  EXPECT_EQ(ShownCoins(), 1234);
  EXPECT_THAT(_arrived, ElementsAre(coins->AnimationId, 0));

  // The wallet's shown balance jumps to 1234 on landing, but the counter needs time to count up to
  // it.
  _stage.Wait(1.5f);
  EXPECT_EQ(_counter->CurrentBalance(), 1234);
  EXPECT_EQ(_stage.TextOf("Coins"), "1,234");
  EXPECT_EQ(_canvas->ChildCount(), 0);
  EXPECT_FALSE(_model->HasActiveCollectionAnimation());
}

// Items in a row report their arrival at different moments. The first does so although its counter
// is still counting, while the last holds back its id, and the closing 0, until the counter has
// finished.
TEST_F(CollectionAnimation, WaitsForTheCounterAtTheEndOfARowOnly) {
  const auto first = Fly(CollectionItemType::Coins, true);
  const auto second = Fly(CollectionItemType::Coins, true);
  Grant(50);
  _model->CreateCollectionAnimations({first, second});
  _stage.WaitUntil([&] { return _counter->IsAnimationPlaying(); });
  EXPECT_THAT(_arrived, ElementsAre(first->AnimationId));
  _stage.Wait(1.5f);
  // Raises the balance again before the second item lands, since the counter would have nothing to
  // count if it stayed at 50.
  Grant(100);
  _stage.WaitUntil([&] { return _counter->IsAnimationPlaying(); });
  // The counter runs for the second time, so the second item has landed, but as the last of its
  // row it is not yet reported.
  EXPECT_THAT(_arrived, ElementsAre(first->AnimationId));
  _stage.Wait(1.5f);
  EXPECT_THAT(_arrived, ElementsAre(first->AnimationId, second->AnimationId, 0));

  // The counter does not count because nothing changed; then it is destroyed while it counts.
  const auto unchanged = Fly(CollectionItemType::Coins, true);
  // The balance is already 100, so no counting starts. The row must end all the same and add an id
  // and a 0, which takes the list from three entries to five.
  _model->CreateCollectionAnimations({unchanged});
  _stage.Wait(kFlight);
  EXPECT_EQ(_arrived.size(), 5u);
  Grant(200);
  _model->CreateCollectionAnimations({Fly(CollectionItemType::Coins, true)});
  _stage.WaitUntil([&] { return _counter->IsAnimationPlaying(); });
  EXPECT_EQ(_arrived.size(), 5u);
  // Cuts the link to the counter before it is destroyed, because the handler from the fixture
  // would go on using it.
  _wallets->DisplayBalanceChanged.Clear();
  Destroy(_counter->Owner());
  _stage.Step();
  // Losing the counter in the middle of its count also ends the wait: the last id and its 0 bring
  // the list from five to seven.
  EXPECT_EQ(_arrived.size(), 7u);
  EXPECT_EQ(ShownCoins(), 200);
}

// Items that cannot fly must still call their callbacks, report their arrival and release the
// balance, or callers would wait for ever and the display would stay behind.
TEST_F(CollectionAnimation, GoesOnWithoutIconsAndTargets) {
  const LogLines warnings(LogLevel::Warn);
  auto icons = GrowData<app::CollectionIconTypeConfiguration>();
  // Empties the map for single items only. The last payload is sequential and takes its icon from
  // the other configuration, so it does fly.
  icons->TypeToTemplateMap.Clear();
  _stage.Bundles().Add(kSingleIcons, icons);
  int told = 0;
  const auto iconless = Fly(CollectionItemType::Coins);
  const auto targetless = Fly(CollectionItemType::Gems);
  const auto last = Fly(CollectionItemType::Coins, true);
  iconless->AnimationCompleteCallback = targetless->AnimationCompleteCallback = [&] { ++told; };
  Grant(70);
  _wallets->SetServerBalance(CurrencyType::Gems, 5);
  _model->CreateCollectionAnimations({iconless, targetless, last});
  // Both callbacks have run before the call returned, with no frame in between. The third item is
  // still on its way and so is missing from the list below.
  EXPECT_EQ(told, 2);
  EXPECT_THAT(_arrived, ElementsAre(iconless->AnimationId, targetless->AnimationId));
  EXPECT_EQ(_wallets->DisplayBalance(CurrencyType::Gems), 5);
  EXPECT_THAT(
      warnings(),
      ElementsAre("[W][CollectionIconTypeConfiguration] There is no icon for Coins",
                  "[W][CollectionAnimationModel] Animation target: Gems is not present on Dict, double-check if "
                  "OnAnimationTargetsRemoved was called"));
  _stage.Wait(kFlight);
  EXPECT_FALSE(_model->HasActiveCollectionAnimation());
  // A further grant and a plain synchronisation show that no hold on the coins was left behind by
  // the item without an icon or by the one that flew.
  Grant(80);
  _wallets->SynchroniseDisplayBalance(CurrencyType::Coins);
  EXPECT_EQ(ShownCoins(), 80);

  // Makes the orb configuration fail to load. The custom destination rules out a missing target as
  // the reason why the orb does not fly.
  _stage.Bundles().Break(kOrbs);
  const auto orb = Fly<FlyingOrbCollectionAnimationPayload>(CollectionItemType::RewardPack);
  orb->HasCustomDestination = true;
  _model->CreateCollectionAnimation(orb);
  EXPECT_FALSE(_model->HasActiveCollectionAnimation());
  // The orb wallet was held for the flight, so the failure has to allow it again before the final
  // synchronisation.
  EXPECT_EQ(_orbs->Calls, "hold synchronise allow synchronise ");
}

TEST_F(CollectionAnimation, SkipsAnItemWithoutATargetAtOnceAndKeepsTheBatchInOrder) {
  const auto first = Fly(CollectionItemType::Coins);
  first->AudioClip = GrowData<audio::AudioConfig>();
  _model->CreateCollectionAnimations({first, Fly(CollectionItemType::Coins)});
  EXPECT_TRUE(_stage.Audio().IsPlaying(first->AudioClip->PlayingPath()));

  // Takes away the target while the first item is in the air and the second still waits its turn.
  _model->RemoveTarget(CollectionItemType::Coins, _counter->Rect());
  Grant(500);
  const auto targetless = Fly(CollectionItemType::Coins, true);
  _model->CreateCollectionAnimation(targetless);
  // The new item belongs to no batch and ends at once. The second coins item has lost its target
  // too, but must not overtake the first.
  EXPECT_THAT(_arrived, ElementsAre(targetless->AnimationId)) << "the second waits for the first";
  EXPECT_EQ(ShownCoins(), 0) << "the first is still in the air";
  _stage.Wait(kFlight);
  // One entry for the skipped item, two for the batch and a single 0, because the skipped item
  // ended while others were still flying.
  EXPECT_EQ(_arrived.size(), 4u);
  EXPECT_EQ(_arrived.back(), 0);
  EXPECT_EQ(ShownCoins(), 500);
}

// With creation switched off, neither a single item nor one in a batch may leave a hold on its
// currency. The gems are set and synchronised afterwards, so a leftover hold would keep them below
// 5.
TEST_F(CollectionAnimation, NeverLocksTheBalanceOfAnItemThatDoesNotFly) {
  _model->SetCanCreateAnimation(false);
  _model->CreateCollectionAnimation(Fly(CollectionItemType::Gems));  // has no target
  _model->CreateCollectionAnimations({Fly(CollectionItemType::Coins), Fly(CollectionItemType::Gems)});
  _stage.States().ChangeState(UIState::Lobby, UIState::Preloader);
  _wallets->SetServerBalance(CurrencyType::Gems, 5);
  _wallets->SynchroniseDisplayBalance(CurrencyType::Gems);
  EXPECT_EQ(_wallets->DisplayBalance(CurrencyType::Gems), 5);
}

// Callers can await one reward's flight by itself. The helper sends it to the position it is given
// instead of a registered target, and leaves the shown balance alone.
TEST_F(CollectionAnimation, LetsACallerAwaitTheFlightOfOneReward) {
  namespace make = rewards::samples;
  const auto helper = _stage.Container().Create<CollectionAnimationHelper>();
  Grant(90);
  const auto coins = helper->PlayCollectionAnimationAsync(make::Coins(), {1, 2, 0}, {});
  // The property shows the payload created last, here the coins. Their destination is the zero
  // vector that was passed in, not the counter at 300, 200.
  EXPECT_EQ(_model->FlyThroughPayload().Value()->To, Vector3()) << "not the registered target";

  CancellationSource cancellation;
  const auto pack = helper->PlayCollectionAnimationAsync(make::Pack("gold"), {}, {5, 5, 0}, cancellation.Token());
  EXPECT_EQ(dynamic_cast<FlyingOrbCollectionAnimationPayload&>(*_model->FlyThroughPayload().Value()).RewardPackAssetId,
            "gold");
  // Cancelling ends the wait for the pack alone; the coins were started without this token and
  // still finish by landing.
  cancellation.Cancel();
  EXPECT_TRUE(pack.IsCancelled());
  EXPECT_FALSE(coins.IsDone());
  _stage.Wait(kFlight);
  EXPECT_TRUE(coins.IsDone());
  // The 90 coins granted above stay hidden even after the landing, so showing them is left to the
  // caller.
  EXPECT_EQ(ShownCoins(), 0);

  const LogLines warnings(LogLevel::Warn);
  // A reward type that has no flying item gives a finished task and a warning, so an awaiting
  // caller is not held up.
  EXPECT_TRUE(helper->PlayCollectionAnimationAsync(make::Value(rewards::RewardType::Energy, 1), {}, {}).IsDone());
  EXPECT_THAT(warnings(),
              ElementsAre(testing::EndsWith("collection animation is not supported for this reward type:Energy")));
}

// A coroutine that awaits a flight must not hang when the game restarts. Its frame is unwound,
// which runs the guard, and the code after co_await is skipped: "landed, " is missing from the
// steps.
TEST_F(CollectionAnimation, ReleasesACallerThatAwaitsAFlightAtARestart) {
  const auto helper = _stage.Container().Create<CollectionAnimationHelper>();
  std::string steps;
  const auto caller = [&]() -> Task<> {
    const ScopeGuard cleanUp([&] { steps += "cleaned up"; });
    co_await helper->PlayCollectionAnimationAsync(rewards::samples::Coins(), {}, {});
    steps += "landed, ";
  };
  Spawn(caller());
  _stage.Restarts().Restart();
  std::dynamic_pointer_cast<Model>(_model)->Reset();
  _stage.Step();
  EXPECT_EQ(steps, "cleaned up");
}

TEST_F(CollectionAnimation, ShowsAnAmountAtOnceAndStaysFrozenWhileItMust) {
  Grant(15);
  // The amount of 10 is shown at once, before the landing; the remaining 5 of the 15 coins appear
  // when the item arrives.
  _model->CreateCollectionAnimation(Fly(CollectionItemType::Coins), 10);
  EXPECT_EQ(ShownCoins(), 10);
  _stage.Wait(kFlight);
  EXPECT_EQ(ShownCoins(), 15);

  Grant(20);
  _model->SetCanCreateAnimation(false);
  _model->CreateCollectionAnimation(Fly(CollectionItemType::Coins));
  _stage.Wait(kFlight);
  // No item was created, so nothing has synchronised the wallet and the 20 coins wait for the
  // explicit call below.
  EXPECT_EQ(ShownCoins(), 15);
  _model->SynchronizeAllWalletsDisplayBalances();
  EXPECT_EQ(ShownCoins(), 20);

  Grant(30);
  const auto untouched = Fly(CollectionItemType::Coins);
  untouched->DoNotSyncBalance = true;
  _model->CreateCollectionAnimation(untouched);
  _stage.Wait(kFlight);
  EXPECT_EQ(ShownCoins(), 20);
  const auto counted = _model->SynchronizeWallet(CollectionItemType::Coins);
  // The shown balance goes from 20 to 30, and the promise stays pending until the counter has
  // counted that far.
  EXPECT_EQ(counted->State(), PromiseState::Pending);
  _stage.Wait(1.5f);
  EXPECT_EQ(counted->State(), PromiseState::Fulfilled);
  // Nothing is left to count for Coins, and Badge has no counter in this fixture, so both promises
  // are fulfilled from the start.
  EXPECT_EQ(_model->SynchronizeWallet(CollectionItemType::Coins)->State(), PromiseState::Fulfilled);
  EXPECT_EQ(_model->SynchronizeWallet(CollectionItemType::Badge)->State(), PromiseState::Fulfilled);
}

// A later registration replaces the earlier one for the same type, and removal has to name the
// current target to have an effect. This lets an old screen unregister late without harming the
// new one.
TEST_F(CollectionAnimation, KnowsTheLatestTargetsOnly) {
  RectTransform& old = *_model->GetTarget(CollectionItemType::Coins);
  GameObject& popup = _stage.Canvas().AddChild("Popup");
  RecordList<AnimationTargetDefinition> targets("");
  for (const auto type : {CollectionItemType::Coins, CollectionItemType::Gems}) {
    auto& target = targets.Add();
    target.CollectionItemType = type;
    target.RectTransform = &popup.Rect();
  }
  int registered = 0;
  _model->AnimationTargetsRegistered += [&] { ++registered; };
  _model->RegisterTargets(targets);
  // Two targets were registered, but listeners are told once for the whole list.
  EXPECT_EQ(registered, 1);
  // The popup has taken the place of this target, so removing the old one changes nothing.
  _model->RemoveTarget(CollectionItemType::Coins, old);
  EXPECT_EQ(_model->GetTarget(CollectionItemType::Coins), &popup.Rect());
  _model->RemoveTarget(CollectionItemType::Coins, popup.Rect());
  EXPECT_EQ(_model->GetTarget(CollectionItemType::Coins), nullptr);
  Destroy(popup);
  _stage.Step();
  // The gems target was never removed by hand; destroying its object is enough for the model to
  // return null.
  EXPECT_EQ(_model->GetTarget(CollectionItemType::Gems), nullptr);
}

// The destination follows the registered target during the flight. The new counter appears after
// half of kFlight, 1.75 seconds, and the item has to land on it rather than at 300, 200.
TEST_F(CollectionAnimation, TurnsToTheCounterOfAScreenThatOpensDuringTheFlight) {
  const auto coins = Fly(CollectionItemType::Coins);
  Vector3 landed;
  coins->AnimationCompleteCallback = [&] { landed = _canvas->Child(0).Rect().Position(); };
  _model->CreateCollectionAnimation(coins);
  _stage.Wait(kFlight / 2);
  GameObject& counter = _stage.Canvas().AddChild("Counter");
  counter.Rect().SetPosition({-100, 50});
  RecordList<AnimationTargetDefinition> targets("");
  // Leaves the type at its default, so the test relies on that default being Coins, the type of
  // the flying item.
  targets.Add().RectTransform = &counter.Rect();
  _model->RegisterTargets(targets);
  _stage.Wait(kFlight);
  EXPECT_EQ(landed, counter.Rect().Position());
}

// Two requests are made before the turn, and neither may start early. The single event then
// releases both, but they fly one after the other, so one child is on the canvas.
TEST_F(CollectionAnimation, WaitsUntilTheScreenHasTurned) {
  _model->CreateCollectionAnimationsWithOrientationChange({Fly(CollectionItemType::Coins)});
  _model->CreateCollectionAnimationsWithOrientationChange({Fly(CollectionItemType::Coins)});
  EXPECT_FALSE(_model->HasActiveCollectionAnimation());
  _stage.Orientation().OrientationChanged(true);
  EXPECT_EQ(_canvas->ChildCount(), 1);
  // The handlers must unsubscribe themselves, or the next turn would start the same items again.
  EXPECT_TRUE(_stage.Orientation().OrientationChanged.IsEmpty());
  _stage.Wait(2 * kFlight);
  EXPECT_EQ(_arrived.size(), 3u);
}

TEST_F(CollectionAnimation, ForgetsWhatFliesWhenTheScreenGoes) {
  Grant(40);
  _wallets->SetServerBalance(CurrencyType::Gems, 2);
  _model->CreateCollectionAnimations({Fly(CollectionItemType::Coins), Fly(CollectionItemType::Gems)});
  // Leaving the game drops the items in flight but shows their balances straight away, as no
  // landing will do it any more.
  _stage.States().ChangeState(UIState::Game, UIState::Preloader);
  EXPECT_FALSE(_model->HasActiveCollectionAnimation());
  EXPECT_EQ(ShownCoins(), 40);
  EXPECT_EQ(_wallets->DisplayBalance(CurrencyType::Gems), 2);
  // The icons disappear from the canvas with the next frame, not within the state change itself.
  _stage.Step();
  EXPECT_EQ(_canvas->ChildCount(), 0);

  _model->CreateCollectionAnimation(Fly(CollectionItemType::Coins));
  _stage.Restarts().Restart();
  std::dynamic_pointer_cast<Model>(_model)->Reset();
  _stage.Wait(kFlight);
  EXPECT_EQ(_canvas->ChildCount(), 0);
  // Neither the state change nor the restart counts as an arrival: there is no id in the list and
  // no closing 0.
  EXPECT_THAT(_arrived, ElementsAre());
  EXPECT_EQ(_model->GetTarget(CollectionItemType::Coins), nullptr);
}

// The icon's source depends on the payload: a single item is looked up by item type, a single orb
// by its reward source, and a sequential pack in the sequential configuration. Three templates
// with different names show which one was taken.
TEST_F(CollectionAnimation, HasAnIconForEachKind) {
  // Grows a template and enters it at the index given by the enum's value, which works for item
  // types and reward sources alike. The returned reference lets the test add components to it.
  const auto use = [](auto& icons, auto type, const ComponentType& icon, const char* name) -> GameObject& {
    const auto made = GrowTemplate(icon, name);
    icons.TypeToTemplateMap[static_cast<std::size_t>(type)].Template.Set(made);
    return *made;
  };
  const auto& plain = ComponentType::Of<CollectionAnimationComponent>();
  const auto& flyingOrb = ComponentType::Of<UncollectedOrbFlyToPosition>();
  const auto single = GrowData<app::CollectionIconTypeConfiguration>();
  const auto sequential = GrowData<app::CollectionIconTypeConfiguration>();
  const auto sources = GrowData<app::CollectionSourceTypeConfiguration>();
  GameObject& badge = use(*single, CollectionItemType::Badge, plain, "Badge");
  auto& image = badge.Add<widgets::DownloadableImage>();
  image.Image = &badge.AddChild("Picture").Add<RawImage>();
  use(*sequential, CollectionItemType::RewardPack, plain, "OneOfManyPacks");
  auto& pack = use(*sources, RewardSourceType::Crm, flyingOrb, "Orb").Add<rewards::RewardPackView>();
  const auto orbs = GrowData<rewards::RewardPackIconSource>();
  // Uses the second entry, so that the sprite has to be found by its asset id and not just by
  // being the first.
  orbs->AssetConfigs[1].AssetId = "reward_pack_gold";
  pack.Icons = orbs;
  pack.Icon = &pack.Owner().Add<Image>();
  _stage.Bundles().Add(kSingleIcons, single);
  _stage.Bundles().Add(kSequentialIcons, sequential);
  _stage.Bundles().Add(kOrbs, sources);

  const auto withPicture = Fly<CollectionWithTextureAnimationPayload>(CollectionItemType::Badge);
  const auto picture = Make<assets::FakeCachedTexture>(std::make_shared<Texture>(2, 1));
  withPicture->Texture = picture;
  const auto orb = Fly<FlyingOrbCollectionAnimationPayload>(CollectionItemType::RewardPack);
  orb->RewardPackSourceType = RewardSourceType::Crm;
  orb->RewardPackAssetId = "reward_pack_gold";
  const auto oneOfMany = Fly<FlyingOrbCollectionAnimationPayload>(CollectionItemType::RewardPack, true);
  for (const ICollectionAnimationModel::Payload& each :
       std::initializer_list<ICollectionAnimationModel::Payload>{withPicture, orb, oneOfMany}) {
    // No targets are registered for Badge and RewardPack here, so without a custom destination
    // these items would be skipped.
    each->HasCustomDestination = true;
    _model->CreateCollectionAnimation(each);
  }
  _stage.Step();
  ASSERT_EQ(_canvas->ChildCount(), 3);
  EXPECT_EQ(_canvas->Child(0).Name(), "Badge");
  EXPECT_EQ(_canvas->Child(0).GetInChildren<RawImage>()->GetTexture(), picture->Picture);
  EXPECT_EQ(_canvas->Child(1).Name(), "Orb");
  EXPECT_EQ(_canvas->Child(1).Get<Image>()->GetSprite(), orbs->AssetConfigs[1].Asset.Get());
  EXPECT_EQ(_canvas->Child(2).Name(), "OneOfManyPacks");
  _stage.Wait(kFlight);
  EXPECT_EQ(_arrived.size(), 4u);
  // The texture is in use during the flight and has to be given back at its end, or it would stay
  // in the cache's use.
  EXPECT_EQ(picture->Holders, 0);
}

// Constant curves make the position independent of the exact time, so it can be computed by hand
// at any moment of the flight.
TEST(UncollectedOrbTest, FliesAlongItsCurves) {
  Stage stage;
  auto& orb = stage.Open<UncollectedOrbFlyToPosition>();
  orb.FXRectTransform->SetPosition({100, 0});
  orb.PlayOnEnable = false;
  orb.EaseAnimationCurve = Curve::Constant(0.5f);
  orb.UnlockedSizeAnimation = Curve::Constant(3);
  orb.HorizontalDisplacementAnimation = Curve::Constant(10);
  orb.VerticalDisplacementAnimation = Curve::Constant(20);
  // Ends whatever the component began when it was opened, so the flight measured below is the one
  // started by Play.
  orb.StopAllRoutines();
  orb.Initialize();
  orb.SetAnimationTargetPosition({200, 100});
  int arrived = 0;
  orb.AnimationCompleted += [&] { ++arrived; };
  orb.Play();
  stage.Step(2);
  const Vector3 onTheWay = orb.FXRectTransform->Position();
  // Halfway from 100, 0 to 200, 100 is 150, 50. The displacements of 10 and 20 add half their
  // value, 5 and 10, which gives 155, 60.
  EXPECT_NEAR(onTheWay.X, 155, 0.01f);
  EXPECT_NEAR(onTheWay.Y, 60, 0.01f);
  EXPECT_EQ(orb.FXRectTransform->LocalScale(), Vector3(3, 3, 3));
  stage.Wait(0.9f);
  // These two waits enclose the arrival: not yet after 0.9 seconds, but once after 0.2 more.
  EXPECT_EQ(arrived, 0);
  stage.Wait(0.2f);
  EXPECT_EQ(arrived, 1);

  // Deactivating the orb puts it back at its starting position and normal scale, so it can be used
  // again.
  orb.Owner().SetActive(false);
  EXPECT_NEAR(orb.FXRectTransform->Position().X, 100, 0.01f);
  EXPECT_EQ(orb.FXRectTransform->LocalScale(), Vector3(1, 1, 1));
}

TEST(CollectionAnimationExtensionsTest, KnowsAsWhatARewardFlies) {
  using rewards::RewardType;
  namespace make = rewards::samples;
  const auto typeOf = CollectionAnimationExtensions::GetCollectionItemType;
  EXPECT_EQ(typeOf(make::Coins()), CollectionItemType::Coins);
  EXPECT_EQ(typeOf(make::Gems()), CollectionItemType::Gems);
  EXPECT_EQ(typeOf(make::Value(RewardType::Zarnel, 1)), CollectionItemType::Zarnel);
  EXPECT_EQ(typeOf(make::Value(RewardType::Badge, 1)), CollectionItemType::Badge);
  EXPECT_EQ(typeOf(make::Pack("gold")), CollectionItemType::RewardPack);
  // General currencies are told apart by their id: "diamonds" has an item of its own, while
  // "normal_shards" has none and gives Unknown.
  EXPECT_EQ(typeOf(make::Currency("diamonds")), CollectionItemType::Diamonds);
  EXPECT_EQ(typeOf(make::Currency("normal_shards")), CollectionItemType::Unknown);
  EXPECT_EQ(typeOf(make::Value(RewardType::Energy, 1)), CollectionItemType::Unknown);
}

// One call registers both the landing place and the counter, and one call takes both away.
TEST_F(CollectionAnimation, TakesACounterAsItsOwnLandingPlace) {
  GameObject& place = _stage.Canvas().AddChild("OtherCoins");
  auto& counter = place.Add<widgets::IncrementalCurrencyComponent>();
  CollectionAnimationModelExtension::RegisterCurrencyAnimationTargets(*_model, CollectionItemType::Coins, place.Rect(),
                                                                      counter);
  EXPECT_EQ(_model->GetTarget(CollectionItemType::Coins), &place.Rect());
  CollectionAnimationModelExtension::UnregisterCurrencyAnimationTargets(*_model, CollectionItemType::Coins,
                                                                        place.Rect(), counter);
  // The fixture's own coin target was replaced by the registration above and does not come back.
  EXPECT_FALSE(_model->GetTarget(CollectionItemType::Coins));
}

}  // namespace
}  // namespace qs::effects
