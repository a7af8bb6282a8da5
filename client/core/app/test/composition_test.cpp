/*
 * Tests how the container and the installers wire a client together: who takes part in the life
 * cycle, in which order binding groups run, when presenters are bound, how slots are filled and
 * when a feature reads its flag. The first three tests share one device. They put a list of calls
 * into the container, the classes under test inject it and append to it, and the test compares the
 * result. The list must therefore be in the container before such a class is made.
 */
#include "client/core/wiring/composition.h"

#include <gtest/gtest.h>

#include <set>
#include <string>
#include <vector>

#include "client/core/app/base_feature_model.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/wiring/installer.h"
#include "client/gui/views/presenter.h"

namespace qs::app {
namespace {

using Calls = std::vector<std::string>;

struct IPart {
  virtual ~IPart() = default;
};

// Can be initialised and reset, but does neither by itself. Whether the container lists it for
// those calls depends on the way it is bound, and its records make that visible.
class Part final : public Model, public IPart {
 public:
  using Interfaces = TypeList<IPart>;

  void Initialize() override { _calls.push_back("Initialize"); }
  void Reset() override { _calls.push_back("Reset"); }

 private:
  Calls& _calls = Inject<Calls>();
};

// Binds the part with the given function and then calls whatever the container lists as
// initialisable or resettable. The list stays empty if the binding offers the part under neither
// of these interfaces. The check for IPart shows that such an empty result does not come from a
// missing part.
Calls LifeOf(void (*bind)(Container&)) {
  const auto container = Make<Container>();
  const auto calls = std::make_shared<Calls>();
  container->Instance(calls);
  bind(*container);
  for (const auto& each : container->All<IInitialisable>()) each->Initialize();
  for (const auto& each : container->All<IResettable>()) each->Reset();
  EXPECT_TRUE(container->Find<IPart>());
  return *calls;
}

TEST(CompositionTest, LeadsThroughTheirLifeOnlyThoseWhoAskForIt) {
  const Calls whole{"Initialize", "Reset"};
  EXPECT_EQ(LifeOf(BindModel<IPart, Part>), whole);
  EXPECT_EQ(LifeOf(BindAllInterfaces<Part>), whole);
  // Single and transient bindings offer the part only as IPart here, so neither loop in LifeOf()
  // reaches it.
  EXPECT_EQ(LifeOf(BindSingle<IPart, Part>), Calls());
  EXPECT_EQ(LifeOf(BindTransient<IPart, Part>), Calls());
}

TEST(CompositionTest, RunsTheGroupsOfAnInstallerInOneOrder) {
  // The overrides stand in the reverse of the expected order, so the result shows that Install()
  // sets the order and not the class.
  class Recorder final : public Installer {
    void BindCommands() override { _calls.push_back("commands"); }
    void BindServices() override { _calls.push_back("services"); }
    void BindModels() override { _calls.push_back("models"); }
    void BindApi() override { _calls.push_back("api"); }
    void BindCommon() override { _calls.push_back("common"); }
    Calls& _calls = Inject<Calls>();
  };
  const auto container = Make<Container>();
  const auto calls = std::make_shared<Calls>();
  container->Instance(calls);
  Install<Recorder>(*container);
  EXPECT_EQ(*calls, (Calls{"common", "api", "models", "services", "commands"}));
}

TEST(CompositionTest, BindsPresentersAlsoOfInstallersThatRunBeforeTheViews) {
  class Recorder final : public Installer {
    void BindPresenters(views::PresenterBinder&) override { _calls.push_back("presenters"); }
    Calls& _calls = Inject<Calls>();
  };
  const auto container = Make<Container>();
  const auto calls = std::make_shared<Calls>();
  container->Instance(calls);
  container->Instance(Make<errors::RecordingErrorReporter>()).As<errors::IErrorReporter>();
  container->Instance(Make<FakeRestartManager>()).As<IRestartManager>();
  Install<Recorder>(*container);
  // The container has no PresenterBinder yet, so Install() puts the presenters of this installer
  // off instead of binding them.
  EXPECT_TRUE(calls->empty());
  container->Bind<views::PresenterBinder>();
  Install<Recorder>(*container);
  // With the binder in place the second installer binds at once, which makes one call.
  // BindLatePresenters() then adds exactly one more for the installer that was put off, and does
  // not repeat the second.
  EXPECT_EQ(calls->size(), 1u);
  Installer::BindLatePresenters(*container);
  EXPECT_EQ(calls->size(), 2u);
}

TEST(CompositionTest, FillsEachSlotOnceAndInTheTablesOrder) {
  SlotTable<int> table{"First", "Second", "Third"};
  // Filled from the back, yet ForEachFilled() follows the order of the constructor's names and
  // passes over the empty "Second". The two rejected fills leave no trace, so the 4 does not turn
  // up in the result.
  table.Fill("Third", 3);
  table.Fill("First", 1);
  EXPECT_THROW(table.Fill("First", 4), InvalidOperationException);
  EXPECT_THROW(table.Fill("Fourth", 4), ArgumentException);
  std::vector<int> filled;
  table.ForEachFilled([&](int each) { filled.push_back(each); });
  EXPECT_EQ(filled, (std::vector{1, 3}));

  std::set<std::string_view> names;
  // Slots are addressed by their names, so the real binding order must not use one twice. The
  // insertion reports false for a repeated name.
  for (const auto& each : Composition::BindingOrder().Slots()) EXPECT_TRUE(names.insert(each.Name).second) << each.Name;
}

TEST(CompositionTest, KeepsAFeatureAsItsFlagWasWhenFlagsBecameAvailable) {
  class Feature final : public BaseFeatureModel<> {
   public:
    Feature() : BaseFeatureModel("feature_test") {}
  };
  const auto container = Make<Container>();
  const auto flags = Make<FakeFeatureFlagsModel>();
  container->Instance(flags).As<IFeatureFlagsModel>();
  const auto feature = container->Create<Feature>();
  EXPECT_FALSE(feature->IsFeatureEnabled());

  flags->Enabled.insert("feature_test");
  // Switching the flag on is not enough: the existing feature takes over the value only when the
  // flags become available.
  EXPECT_FALSE(feature->IsFeatureEnabled());
  flags->Available.Set(true);
  EXPECT_TRUE(feature->IsFeatureEnabled());
  // A feature that is created later has no change to wait for, so it has to read the flag at once.
  EXPECT_TRUE(container->Create<Feature>()->IsFeatureEnabled()) << "made after the flags came";
}

}  // namespace
}  // namespace qs::app
