/*
 * Checks how a style becomes the current one, how its tags are looked up and what styled
 * components do with it. Each test writes small bundles into a temporary folder and loads the
 * style from them, which replaces the current style for the whole process. The bundle that the
 * helper returns has to be held, since the style goes away with it.
 */
#include "client/features/liveops/runtime/ui_style.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <vector>

#include "client/features/liveops/runtime/event_texts.h"
#include "client/features/liveops/runtime/styled_components.h"
#include "engine/assets/assets.h"
#include "engine/files/files.h"
#include "engine/platform.h"
#include "engine/testing/device/temporary_folder.h"
#include "engine/testing/packed.h"
#include "engine/testing/stage.h"

namespace qs::liveops {
namespace {

class UiStyleTest : public testing::Test {
 protected:
  // A bundle with this style in it, which stays the current one as long as the bundle is loaded.
  std::shared_ptr<Bundle> LoadStyle(const std::string& fields) {
    // The counter gives each bundle its own path, so that a second style in a test does not
    // overwrite the file of one that is still open.
    const std::string path = _folder.Path() + "/style" + std::to_string(++_styles) + ".zip";
    Platform::Get<IFiles>().Write(path,
                                  Packed({{"UIStyle.asset", R"({"type": "UiStyle", "fields": {)" + fields + "}}"},
                                          {"Badge.json", R"({"name": "Badge"})"},
                                          {"Look.json", R"({"name": "Look", "components": [{"type": "Text"}]})"}}));
    auto bundle = Assets::Current().Open(path);
    // Loading is what makes the style current. If it throws, the bundle is not returned and the
    // earlier style stays.
    bundle->Load<UiStyle>("UIStyle");
    return bundle;
  }

  Stage _stage;
  const TemporaryFolder _folder;
  int _styles = 0;
};

TEST_F(UiStyleTest, FindsEachKindOfTagInAnyCase) {
  const auto bundle = LoadStyle(R"("_type": 1, "_texts": [{"Tag": "Title", "Text": "Parade"}],
      "_colors": [{"Tag": "back", "Color": [1, 0, 0]}])");
  const auto style = UiStyle::Current();
  ASSERT_TRUE(style);
  EXPECT_EQ(*style->FindText("TITLE")->Value, "Parade");
  EXPECT_TRUE(style->FindColor("Back"));
  // The tag exists, but as a text, and each kind has its own map.
  EXPECT_FALSE(style->FindColor("title"));
  EXPECT_FALSE(style->FindSprite("back"));
  // Type 1 is Quellstar, so the amount keeps one decimal; the default format would give 1.99K.
  EXPECT_EQ(StyledAmountText(1999), "1.9K");
}

TEST_F(UiStyleTest, TheLastGoodStyleCounts) {
  // No style is loaded yet, which selects the default format.
  EXPECT_EQ(StyledAmountText(1999), "1.99K");
  const auto first = LoadStyle(R"("_type": 2)");
  EXPECT_EQ(*UiStyle::Current()->Type, UiStyle::Application::Rosmarch);
  // Both tags become "a" in lower case, so this style is refused as having a duplicate.
  EXPECT_ANY_THROW(LoadStyle(R"("_texts": [{"Tag": "a"}, {"Tag": "A"}])"));
  EXPECT_EQ(*UiStyle::Current()->Type, UiStyle::Application::Rosmarch);
  const auto second = LoadStyle(R"("_type": 1)");
  EXPECT_EQ(*UiStyle::Current()->Type, UiStyle::Application::Quellstar);
  // The first bundle is still held here, yet its style does not come back: unloading the current
  // one leaves none.
  second->Unload(true);
  EXPECT_FALSE(UiStyle::Current());
}

TEST_F(UiStyleTest, ComponentsTakeTheirResourcesWhenTheyAreCreated) {
  static constexpr const char* kScreen = R"({"name": "Screen", "components": [
      {"type": "Text", "fields": {"Text": "authored"}}, {"type": "Image", "fields": {"Color": [0, 0, 1]}},
      {"type": "StyledTextComponent", "fields": {"Tag": "title", "_targets": ["/"]}},
      {"type": "StyledColorComponent", "fields": {"Tag": "back", "_imageTargets": ["/"], "_fallbackColor": [0, 1, 0]}},
      {"type": "StyledRichTextComponent", "fields": {"Tag": "look", "_targets": ["/"]}},
      {"type": "StyledTemplateComponent", "fields": {"Tag": "badge", "_targets": ["/Holder"]}}],
      "children": [{"name": "Holder", "children": [{"name": "Old"}, {"name": "Older"}]}]})";
  // Opened without a style: the authored text is emptied, the tint becomes the fallback colour
  // instead of the authored blue, and the holder loses its authored children.
  GameObject& plain = _stage.Open(kScreen);
  EXPECT_EQ(plain.Get<Text>()->GetText(), "");
  EXPECT_EQ(*plain.Get<Image>()->Tint, Color(0, 1, 0));
  EXPECT_EQ(plain.FindChild("Holder")->ChildCount(), 0);

  const auto bundle = LoadStyle(R"("_texts": [{"Tag": "title", "Text": "Parade"}],
      "_colors": [{"Tag": "back", "Color": [1, 0, 0]}], "_templates": [{"Tag": "badge", "Template": "Badge"}],
      "_richTexts": [{"Tag": "look", "RichText": "Look"}])");
  GameObject& styled = _stage.Open(kScreen);
  EXPECT_EQ(styled.Get<Text>()->GetText(), "Parade");
  EXPECT_EQ(*styled.Get<Image>()->Tint, Color(1, 0, 0));
  // Applying the style a second time has to replace the badge from the first time, so the holder
  // still has one child.
  styled.Get<StyledTemplateComponent>()->ApplyStyle();
  ASSERT_EQ(styled.FindChild("Holder")->ChildCount(), 1);
  EXPECT_EQ(styled.FindChild("Holder")->Child(0).Name(), "Badge");
  // The screen that was opened before the style was loaded keeps what it took then.
  EXPECT_EQ(plain.Get<Text>()->GetText(), "");
}

}  // namespace
}  // namespace qs::liveops
