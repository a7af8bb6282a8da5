/*
 * Checks what a label shows when its object is first switched on and after later translations. The
 * fixture puts a small dictionary into the application facade, builds labels on inactive objects
 * and reads their text once they are active.
 */
#include "client/widgets/localizable.h"

#include <map>

#include "client/localisation/localization_manager.h"
#include "client/utils/engine/application_facade.h"
#include "engine/testing/stage.h"
#include "engine/ui/text.h"

namespace qs::widgets {
namespace {

struct Translations final : localisation::ILocalizationManager {
  const std::map<std::string, std::string, std::less<>> Texts{
      {"HELLO", "Hello"}, {"LEVEL", "Level {0:00}"}, {"WELCOME", "Welcome {name}"}};

  bool HasKey(std::string_view key) const override { return Texts.contains(key); }
  // Expects a known key, as there is no entry to read for another.
  std::string GetRawValue(std::string_view key) const override { return Texts.find(key)->second; }
  std::string Translate(std::string_view key, std::span<const FormatValue> arguments) const override {
    // The number format is ignored, so 7 gives "Level 7" and not "Level 07".
    return key == "LEVEL" ? "Level " + arguments[0].ToString() : GetRawValue(key);
  }
};

class LocalizableTest : public testing::Test {
 protected:
  LocalizableTest() { utils::ApplicationFacade::Initialize({.LocalizationManager = std::make_shared<Translations>()}); }
  // The facade is shared state, which must not reach the next test.
  ~LocalizableTest() override { utils::ApplicationFacade::Clear(); }

  // Still switched off, as in a template.
  Localizable& Label(const std::string& key) {
    GameObject& object = _stage.Canvas().AddChild("Label");
    // Keeps OnCreated from running before the key is set.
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
  // A named placeholder takes no arguments, so the text appears as it is.
  EXPECT_EQ(ShownBy(Label("WELCOME")), "Welcome {name}");
  EXPECT_EQ(ShownBy(Label("UNKNOWN")), "template");
  EXPECT_EQ(ShownBy(Label("LEVEL")), "template") << "it waits for its arguments";

  Localizable& filled = Label("LEVEL");
  // The dictionary has no such key, so the label keeps LEVEL and stores the 7, which is used again
  // when the object is switched on.
  filled.Translate("", {"7"});
  EXPECT_EQ(ShownBy(filled), "Level 7");
  Localizable& cleared = Label("LEVEL");
  cleared.ClearCachedArgs();
  EXPECT_EQ(ShownBy(cleared), "[LEVEL]");
}

TEST_F(LocalizableTest, TakesAnotherKeyOnlyWhenItIsKnown) {
  Localizable& label = Label("HELLO");
  label.Owner().SetActive(true);
  label.Translate("LEVEL", {"1"});
  EXPECT_EQ(ShownBy(label), "Level 1");
  // The unknown key is dropped but its argument counts: LEVEL is shown with 2.
  label.Translate("UNKNOWN", {"2"});
  EXPECT_EQ(ShownBy(label), "Level 2");

  Localizable& name = Label("");
  name.Owner().SetActive(true);
  // Neither the label nor the dictionary has a key here, so the given string itself is shown.
  name.Translate("Anna");
  EXPECT_EQ(ShownBy(name), "Anna");
}

}  // namespace
}  // namespace qs::widgets
