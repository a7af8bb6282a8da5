/*
 * Tests the helpers that connect client code to the engine: relayed engine events, singletons, the
 * application facade, standalone views, disk space, asset paths and seeded shuffling. Most event
 * tests let callbacks append words to one string, step the engine by hand and then compare the
 * string, which checks both which callbacks ran and in what order. The fake platform supplies the
 * disk sizes and records the log.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>

#include "base/log/log.h"
#include "client/core/utils/disk_utility.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/engine/engine_host.h"
#include "client/core/utils/engine/singleton_behaviour.h"
#include "client/core/utils/engine/standalone_state.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/core/utils/library_paths.h"
#include "client/core/utils/random/random_seed_shuffle_map.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_files.h"

namespace qs::utils {
namespace {

using testing::ElementsAre;

// Said collects the words of the callbacks. They capture the fixture itself, so they must not be
// called after it is gone.
class EngineFacadeTest : public testing::Test {
 protected:
  Action Say(const char* word) {
    return [this, word] { Said += word; };
  }
  Callback<bool> Tell(const char* word) {
    return [this, word](bool value) { Said += word + std::to_string(value); };
  }
  // Empties the string as it returns it, so each expectation covers only what was said since the
  // previous Take.
  std::string Take() { return std::exchange(Said, {}); }

  std::string Said;
  FakePlatform _platform;
  std::shared_ptr<Engine> _engine = Make<Engine>();
  Scene& _scene = _engine->GetScene();
};

TEST_F(EngineFacadeTest, RelaysTheEnginesMoments) {
  IVirtualEngine& engine = _scene.Create("VantorUtilities").Add<VirtualEngine>();
  engine.OnStart += Say("start ");
  engine.OnUpdate += [this](float seconds) { Said += "update" + std::to_string(seconds).substr(0, 4) + " "; };
  engine.OnLateUpdate += Say("late ");
  engine.OnQuit += Say("quit");
  engine.OnPause += Tell("pause");
  engine.OnFocus += Tell("focus");
  _engine->Step(0.25f);
  EXPECT_EQ(Take(), "start update0.25 late ");
  // The relay must survive the unloading of its scene: the same reference is used below for pause,
  // focus, quit and another frame.
  _scene.Unload();
  _engine->Pause(true);
  _engine->Focus(false);
  _engine->Quit();
  EXPECT_EQ(Take(), "pause1focus0quit");
  engine.NextFrame(Say("next"));
  _engine->Step(0.25f);
  // The NextFrame callback comes before the update of that frame, and OnStart is not raised a
  // second time.
  EXPECT_EQ(Take(), "nextupdate0.25 late ");
}

TEST_F(EngineFacadeTest, HelpersShareOneEngine) {
  // The object exists before the first use of the helper, which must put its component there. A
  // second object would make the count of roots below 2.
  GameObject& host = _scene.Create("Orvane.Vantor.VirtualEngine");
  IVirtualEngine& engine = EngineHelper::Instance();
  EXPECT_EQ(&EngineHelper::Instance(), &engine);
  EXPECT_EQ(host.Get<IVirtualEngine>(), &engine);
  EXPECT_EQ(_scene.Roots().size(), 1u);
}

TEST_F(EngineFacadeTest, AHostRelaysTheMomentsOfItsObject) {
  GameObject& object = _scene.Create("alarms");
  IEngineHost& host = object.Add<EngineHost>();
  host.Started += Say("start ");
  host.FixedUpdated += Say("fixed ");
  host.Updated += Say("update ");
  host.LateUpdated += Say("late ");
  host.OnDestroyed += Say("destroyed");
  host.ApplicationPaused += Tell("paused");
  _engine->Step(0.02f);
  // One step of 0.02 seconds is enough for exactly one fixed update, which comes between the start
  // and the update.
  EXPECT_EQ(Take(), "start fixed update late ");
  _engine->Pause(true);
  DestroyNow(object);
  EXPECT_EQ(Take(), "paused1destroyed");
}

class Banners : public SingletonBehaviour<Banners> {};

// Follows which component counts as the instance: the first one keeps the role while it lives,
// whatever else is added.
TEST_F(EngineFacadeTest, ASingletonIsMadeAgainOnceDestroyed) {
  Banners& first = Banners::Instance();
  EXPECT_TRUE(first.Name().starts_with("(singleton) "));
  EXPECT_TRUE(first.Name().ends_with("Banners"));
  _scene.Unload();
  _scene.Create("second").Add<Banners>();
  EXPECT_EQ(&Banners::Instance(), &first);
  DestroyNow(first.Owner());
  // The component on "second" is still alive but is not promoted. A new object with the singleton
  // prefix is made instead.
  EXPECT_TRUE(Banners::Instance().Name().starts_with("(singleton) "));
  DestroyNow(Banners::Instance().Owner());
  // With no instance left, a component added by hand takes the role, and no further object is made
  // for it.
  Banners& own = _scene.Create("own").Add<Banners>();
  EXPECT_EQ(&Banners::Instance(), &own);
}

TEST_F(EngineFacadeTest, TheFacadeExistsOnceComposed) {
  EXPECT_THROW(ApplicationFacade::Instance(), InvalidOperationException);
  // The handler calls Instance itself, which throws before composition. The "!" therefore shows
  // that the facade is already in place when the event is raised, here with no audio manager
  // because the settings are empty.
  ApplicationFacade::Initialised +=
      {this->_engine.get(), [this] { Said += ApplicationFacade::Instance().AudioManager ? "?" : "!"; }};
  ApplicationFacade::Initialize({});
  EXPECT_EQ(Take(), "!");
  ApplicationFacade::Clear();
  EXPECT_THROW(ApplicationFacade::Instance(), InvalidOperationException);
}

// Both Initialize methods append to this string, so it shows their order. Nothing resets it, so
// another test that creates these types would find the old words still in it.
std::string initialized;
class Popup : public Component {};
class PopupPresenter : public Component {
 public:
  void Initialize() { initialized += "presenter "; }
};
class PopupView : public Component {
 public:
  void Initialize() { initialized += "view"; }
};

TEST_F(EngineFacadeTest, AStandaloneViewGetsItsPresenterFirst) {
  const auto original = Make<GameObject>("popup");
  // The popup is made outside the scene, and the second argument is the parent under which the
  // presenter's object must appear.
  const auto state = CreateStandaloneState<PopupPresenter, PopupView>(original->Add<Popup>(), &_scene.Create("layer"));
  EXPECT_EQ(initialized, "presenter view");
  EXPECT_EQ(&state.Properties->Owner(), &state.View->Owner());
  EXPECT_EQ(state.Presenter->Owner().Parent()->Name(), "layer");
}

TEST_F(EngineFacadeTest, StorageIsCountedInWholeMegabytes) {
  constexpr std::int64_t kMegabyte = 1'048'576;
  DiskUtility disk;
  // Free space is one byte short of 60 megabytes and so counts as 59. Used space is 40 megabytes
  // and one byte, which gives 40; subtracting the rounded figures would give 41.
  _platform.Files->FixedSpace = {.Total = 100 * kMegabyte, .Free = 60 * kMegabyte - 1, .Usable = 50 * kMegabyte};
  EXPECT_EQ(disk.TotalSpace(), 100);
  EXPECT_EQ(disk.FreeSpace(), 59);
  EXPECT_EQ(disk.UsedSpace(), 40);
  EXPECT_FALSE(disk.IsOutOfSpace());
  // One byte less takes usable space from 50 whole megabytes to 49, and that is where the disk
  // starts to count as full.
  _platform.Files->FixedSpace->Usable -= 1;
  EXPECT_EQ(disk.UsableSpace(), 49);
  EXPECT_TRUE(disk.IsOutOfSpace());
}

TEST_F(EngineFacadeTest, NamesTheAssetOfAGame) {
  EXPECT_EQ(LibraryPaths::GetGameTilePath("Alpha"),
            "Assets/AppAssets/Configuration/Lobby/GameTileConfigurations/Alpha.asset");
}

TEST_F(EngineFacadeTest, ASeedDecidesWhichItemIsWhere) {
  const std::vector<std::string> items = {"a", "b", "c", "d", "e"};
  RandomSeedShuffleMap<std::string> one;
  RandomSeedShuffleMap<std::string> other;
  one.Initialize(items, "seed");
  other.Initialize(items, "seed");
  std::string all;
  // Two maps with the same seed must agree at each index, and the joined letters must hold each
  // item exactly once.
  for (int i = 0; i < 5; ++i) {
    EXPECT_EQ(one.GetShuffledItem(i), other.GetShuffledItem(i));
    all += one.GetShuffledItem(i);
  }
  EXPECT_THAT(all, testing::UnorderedElementsAre('a', 'b', 'c', 'd', 'e'));
  EXPECT_EQ(one.GetShuffledItem(5), "");
  EXPECT_EQ(one.GetItems(items), items);
  // Initializing with no items drops the earlier ones, so index 0 no longer finds an item. Only
  // this call warns; the index past the end above adds nothing to the log.
  one.Initialize({}, "seed");
  EXPECT_EQ(one.GetShuffledItem(0), "");
  EXPECT_THAT(_platform.Log->Texts(LogKind::Warning),
              ElementsAre("RandomSeedShuffleMap: no items provided to initialize."));
  EXPECT_THAT(PredictableShuffledSequenceGenerator::GetShuffledSequence(1, "seed"), ElementsAre(0));
}

}  // namespace
}  // namespace qs::utils
