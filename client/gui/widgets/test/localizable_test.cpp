/*
 * Checks that a Localizable turns its key and arguments into label text, that keys compare and
 * hash by their characters, and that a layout refresh is put off to a later frame. The
 * localisation tests share a fixture that installs a small table of texts, builds labels while
 * inactive and reads them after activation. The layout test counts how often a group is arranged
 * after an action.
 */
#include "client/gui/widgets/localizable.h"

#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/gui/widgets/force_ui_layout_refresh.h"
#include "engine/testing/stage.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/text.h"

namespace qs::widgets {
namespace {

class LocalizableTest : public testing::Test {
 protected:
  // The facade is global state, so the destructor clears it again to keep these texts out of later
  // tests.
  LocalizableTest() {
    utils::ApplicationFacade::Initialize(
        {.LocalizationManager =
             localisation::MakeTexts({{"HELLO", "Hello"}, {"LEVEL", "Level {0:00}"}, {"WELCOME", "Welcome {name}"}})});
  }
  ~LocalizableTest() override { utils::ApplicationFacade::Clear(); }

  // The label is still inactive, as in a template.
  Localizable& Label(const std::string& key) {
    GameObject& object = _stage.Canvas().AddChild("Label");
    // Deactivating comes before adding the component, so that nothing is translated until the key
    // is set.
    object.SetActive(false);
    object.Add<Text>().SetText("template");
    auto& label = object.Add<Localizable>();
    label.TranslationKey = key;
    return label;
  }
  static std::string ShownBy(Localizable& label) {
    label.Owner().SetActive(true);
    return label.Label->GetText();
  }

  Stage _stage;
};

TEST_F(LocalizableTest, TranslatesItsKeyWhenItFirstShows) {
  EXPECT_EQ(ShownBy(Label("HELLO")), "Hello");
  EXPECT_EQ(ShownBy(Label("WELCOME")), "Welcome {name}");
  EXPECT_EQ(ShownBy(Label("UNKNOWN")), "template");
  EXPECT_EQ(ShownBy(Label("LEVEL")), "template") << "it waits for its arguments";

  Localizable& filled = Label("LEVEL");
  // An empty key keeps the label's own key and only supplies arguments, which are kept until
  // activation; 7 in {0:00} gives 07.
  filled.Translate("", {7});
  EXPECT_EQ(ShownBy(filled), "Level 07");
  Localizable& cleared = Label("LEVEL");
  cleared.ClearCachedArgs();
  EXPECT_EQ(ShownBy(cleared), "[LEVEL]");
}

TEST_F(LocalizableTest, TakesAnotherKeyOnlyWhenItIsKnown) {
  Localizable& label = Label("HELLO");
  label.Owner().SetActive(true);
  // A string argument is not padded by the 00 format, hence "Level 1" and not "Level 01".
  label.Translate("LEVEL", {"1"});
  EXPECT_EQ(ShownBy(label), "Level 1");
  // The unknown key is dropped and LEVEL stays, but the new argument is still used.
  label.Translate("UNKNOWN", {"2"});
  EXPECT_EQ(ShownBy(label), "Level 2");
  label.TranslateAgain();
  EXPECT_EQ(ShownBy(label), "Level 2");
  label.TranslateOrShow("Anna");
  EXPECT_EQ(ShownBy(label), "Anna");
  label.TranslateOrShow("HELLO");
  EXPECT_EQ(ShownBy(label), "Hello");

  Localizable& name = Label("");
  name.Owner().SetActive(true);
  // With no key of its own to fall back on, the label shows the unknown key itself.
  name.Translate("Anna");
  EXPECT_EQ(ShownBy(name), "Anna");
}

TEST(LocalizableKeys, EqualEachOtherByTheirText) {
  constexpr LocalizableKey key("A:B");
  EXPECT_EQ(key, LocalizableKey(std::string("A:B")));
  EXPECT_EQ(std::hash<LocalizableKey>()(key), std::hash<LocalizableKey>()(LocalizableKey("A:B")));
  EXPECT_FALSE(key == LocalizableKey("a:b"));
  const std::string text = key;
  EXPECT_EQ(text, "A:B");
}

// Counts the calls to ArrangeChildren.
class CountingGroup final : public LayoutGroup {
 public:
  int Layouts = 0;
  void ArrangeChildren(Axis) override { ++Layouts; }
};

TEST(LayoutRefresh, HappensOnceAFrameAfterTheFirstEnabling) {
  Stage stage;
  GameObject& object = stage.Canvas().AddChild("Panel");
  auto& group = object.Add<CountingGroup>();
  // Lets the layouts caused by building the panel finish before any are counted.
  stage.Step(3);
  const auto layoutsIn = [&](auto action) {
    group.Layouts = 0;
    action();
    // An action may only request a layout; the arranging itself has to wait for the following
    // frames.
    EXPECT_EQ(group.Layouts, 0);
    stage.Step(2);
    return group.Layouts;
  };
  EXPECT_GT(layoutsIn([&] { object.Add<ForceUILayoutRefresh>(); }), 0);

  auto& refresh = *object.Get<ForceUILayoutRefresh>();
  // Enabling the component again must not request another layout; after the first time only an
  // explicit call does.
  refresh.SetEnabled(false);
  EXPECT_EQ(layoutsIn([&] { refresh.SetEnabled(true); }), 0);
  EXPECT_GT(layoutsIn([&] { refresh.RefreshLayoutImmediately(); }), 0);
}

}  // namespace
}  // namespace qs::widgets
