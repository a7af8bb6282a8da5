/*
 * Follows three managers through restarts: the order of steps in a restart, the restart after a
 * long stay in the background, and catalog reloads that wait while a block is held. The two
 * fixtures register fakes or real services in a container first and let it create the manager
 * under test. From then on the tests drive it from outside, through published settings, the
 * stage's pause and clock, or reload tasks that they settle by hand.
 */
#include "api/init/records.h"
#include "base/completion_source.h"
#include "client/boot/impl/background_restart_manager.h"
#include "client/boot/impl/catalog_reload_manager.h"
#include "client/boot/impl/restart_manager.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/features/payments/testing/idle_payments_service.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"
#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"

namespace qs::app {
namespace {

using Texts = std::vector<std::string>;

// Writes into the caller's list, which the restart callbacks and event handlers of the test also
// fill, so that one list shows the order of them all. The list is held by reference and must
// outlive this object.
class RecordingInteractions final : public analytics::IInteractionAnalyticsModel {
 public:
  explicit RecordingInteractions(Texts& steps) : _steps(steps) {}
  void StartRecording(const std::string& actionName, std::source_location) override { _steps.push_back(actionName); }
  void StopRecording() override { _steps.push_back("stop"); }

 private:
  Texts& _steps;
};

TEST(RestartTest, TearsDownTellsAndBeginsAnewAsOneInteraction) {
  Texts steps;
  RecordingInteractions interactions(steps);
  const auto manager = Make<RestartManager>([&] { steps.push_back("tear down"); }, [&] { steps.push_back("begin"); });
  manager->Setup(interactions);
  // The attempt is counted before this event is raised, so the handler already reads 1 on the
  // first restart.
  manager->RestartOccured += [&] { steps.push_back("tell " + std::to_string(manager->RestartAttempts())); };
  manager->CommandsEnded += [&] { steps.push_back("clean up"); };
  // The first pair of parentheses fetches the action, the second runs the whole restart.
  manager->RestartAction()();
  EXPECT_EQ(steps, (Texts{"QS_ApplicationRestart", "tear down", "tell 1", "clean up", "begin", "stop"}));
  EXPECT_EQ(manager->RestartAction(), manager->RestartAction());
}

class BackgroundRestartTest : public testing::Test {
 protected:
  BackgroundRestartTest() {
    auto& container = _stage.Container();
    // The bindings come before Create, which takes the manager's dependencies from this container.
    container.Instance(_restarts).As<IRestartManager>();
    container.Instance(_dataRouter).As<network::IDataRouterService>();
    container.Instance(Self(&_stage.Engine().GetScene().Create("Engine").Add<utils::VirtualEngine>()))
        .As<utils::IVirtualEngine>();
    _manager = container.Create<BackgroundRestartManager>();
    _stage.Step();
  }

  // The interval is in seconds, the unit that StayAway uses too.
  void ReceiveSettings(int reinitInterval) {
    api::init::Settings settings;
    settings.ReinitInterval = reinitInterval;
    _dataRouter->Publish<api::init::ISettings>(std::make_shared<api::init::Settings>(settings));
  }

  // Returns the number of restarts that the time in the background caused.
  int StayAway(double seconds) {
    // Attempts add up over a whole test, so only the difference tells what this one stay caused.
    const int before = _restarts->RestartAttempts();
    _stage.Engine().Pause(true);
    // The clock moves between pause and resume, which makes the stay exactly this long. A negative
    // value sets the clock back.
    _stage.Clock().Set(DateTime::UtcNow() + TimeSpan::FromSeconds(seconds));
    _stage.Engine().Pause(false);
    return _restarts->RestartAttempts() - before;
  }

  Stage _stage;
  // Both callbacks are null, so a restart shows only in RestartAttempts().
  const std::shared_ptr<RestartManager> _restarts = Make<RestartManager>(nullptr, nullptr);
  const std::shared_ptr<network::DataRouterService> _dataRouter = Make<network::DataRouterService>();
  std::shared_ptr<BackgroundRestartManager> _manager;
};

TEST_F(BackgroundRestartTest, RestartsOnceAfterTheIntervalOfTheBackend) {
  EXPECT_EQ(StayAway(1e9), 0) << "before any settings";
  ReceiveSettings(60);
  // The limit is inclusive: with an interval of 60, a stay of 59 seconds changes nothing and one
  // of 60 restarts. The stay of 0 that follows shows that a long stay is not counted twice. A stay
  // of -60 restarts too, which a plain "at least 60" would miss.
  EXPECT_EQ(StayAway(59), 0);
  EXPECT_EQ(StayAway(60), 1);
  EXPECT_EQ(StayAway(0), 0);
  EXPECT_EQ(StayAway(-60), 1) << "a clock that was set back";
}

TEST_F(BackgroundRestartTest, WaitsForTheEndOfEveryBlock) {
  ReceiveSettings(60);
  // Blocks are counted, so two of them need two unblocks. After the first unblock a stay of 100
  // seconds still causes no restart.
  _manager->BlockRestartInBackground();
  _manager->BlockRestartInBackground();
  EXPECT_EQ(StayAway(100), 0);
  _manager->UnblockRestartInBackground();
  EXPECT_EQ(StayAway(100), 0);
  _manager->UnblockRestartInBackground();
  // The blocked stays of 100 seconds are not made up for once the last block ends: 10 is below 60,
  // so nothing happens.
  EXPECT_EQ(StayAway(10), 0) << "only the last stay counts";
  EXPECT_EQ(StayAway(60), 1);
}

// Records what each reload asks for and leaves its task open until the test settles it. The same
// index in Types, Tags and Reloads belongs to the same call.
class FakePayments final : public Object, public payments::IdlePaymentsService {
 public:
  using Catalog = std::shared_ptr<api::payments::ICatalogData>;

  bool IsResumptionRequired() const override { return false; }
  Task<> InitializeAsync(Texts, Texts, CancellationToken) override { return Task<>::FromResult(); }
  Task<Catalog> ReloadCatalogsAsync(Texts types, Texts tags, CancellationToken) override {
    Types.push_back(std::move(types));
    Tags.push_back(std::move(tags));
    Reloads.emplace_back();
    return Reloads.back().GetTask();
  }

  std::vector<Texts> Types;
  std::vector<Texts> Tags;
  std::vector<CompletionSource<Catalog>> Reloads;
};

class CatalogReloadTest : public testing::Test {
 protected:
  CatalogReloadTest() {
    _container->Instance(_payments).As<payments::IPaymentsService>();
    _manager = _container->Create<CatalogReloadManager>();
  }

  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<FakePayments> _payments = Make<FakePayments>();
  std::shared_ptr<CatalogReloadManager> _manager;
};

TEST_F(CatalogReloadTest, MergesWhatAPurchaseHeldBack) {
  _manager->BlockCatalogReload();
  // Requests made under a block share one promise and are merged without duplicates: "general"
  // plus "general" and "orbs" gives two types, and "sale" twice gives one tag.
  const auto first = _manager->ReloadCatalogs({"general"}, {"sale"});
  EXPECT_EQ(_manager->ReloadCatalogs({"general", "orbs"}, {"sale"}), first);
  EXPECT_TRUE(_payments->Types.empty());

  _manager->UnBlockCatalogReload();
  EXPECT_EQ(_payments->Types, (std::vector<Texts>{{"general", "orbs"}}));
  EXPECT_EQ(_payments->Tags, (std::vector<Texts>{{"sale"}}));
  // A null catalog still counts as success and fulfils the shared promise.
  _payments->Reloads[0].TrySetResult(nullptr);
  EXPECT_EQ(first->State(), PromiseState::Fulfilled);

  // An unblock without a matching block is harmless here and starts no second reload.
  _manager->UnBlockCatalogReload();
  EXPECT_EQ(_payments->Types.size(), 1u) << "nothing was left";
}

TEST_F(CatalogReloadTest, SettlesPartialAndFullRequestsWithOneReload) {
  _manager->BlockCatalogReload();
  const auto partial = _manager->ReloadCatalogs({"orbs"}, {});
  const auto full = _manager->ReloadAllCatalogs();
  _manager->UnBlockCatalogReload();
  // A full request widens the partial one to all supported types, so "orbs" needs no reload of its
  // own. The failure of that single reload then reaches both promises.
  EXPECT_EQ(_payments->Types.back(), CatalogReloadManager::SupportedCatalogTypes);
  _payments->Reloads[0].TrySetException(std::make_exception_ptr(Exception("closed")));
  EXPECT_EQ(partial->State(), PromiseState::Failed);
  EXPECT_EQ(full->State(), PromiseState::Failed);
}

// The restart loads all catalogs, perhaps for another account.
TEST_F(CatalogReloadTest, DropsAtARestartWhatWasHeldBack) {
  _manager->BlockCatalogReload();
  _manager->ReloadCatalogs({"orbs"}, {"sale"});
  _manager->ReloadAllCatalogs();
  _manager->Reset();
  _manager->UnBlockCatalogReload();
  // Reset has emptied the queue, so the unblock after it finds neither the partial nor the full
  // request.
  EXPECT_TRUE(_payments->Types.empty());
  EXPECT_FALSE(_manager->IsCatalogReloadBlocked());
}

TEST_F(CatalogReloadTest, DoesNotCountARunningReloadForLaterRequests) {
  _manager->BlockCatalogReload();
  _manager->ReloadCatalogs({"general"}, {});
  _manager->UnBlockCatalogReload();
  _manager->BlockCatalogReload();
  // The reload of "general" is still running when this request arrives. Its end must leave the
  // promise pending, because it never asked for "orbs"; the next unblock starts a separate reload
  // with "orbs" alone.
  const auto later = _manager->ReloadCatalogs({"orbs"}, {});
  _payments->Reloads[0].TrySetResult(nullptr);
  EXPECT_EQ(later->State(), PromiseState::Pending);
  _manager->UnBlockCatalogReload();
  EXPECT_EQ(_payments->Types.back(), Texts{"orbs"});
}

}  // namespace
}  // namespace qs::app
