#include "engine/ui/text.h"

#include <cmath>

#include "base/text.h"
#include "engine/assets/assets.h"
#include "engine/assets/bundle.h"
#include "engine/graphics/draw_list.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/ui/fitters.h"
#include "engine/ui/test/ui_fixture.h"

namespace qs {
namespace {

// Letters are half as wide as they are high, lines as high as their letters.
class EvenMetrics final : public IFontMetrics {
 public:
  // Bold letters are no wider, so tags for weight do not shift the expected places.
  float Advance(char32_t, bool) const override { return 0.5f; }
  float Ascent() const override { return 0.8f; }
  float LineHeight() const override { return 1; }
};

class TextTest : public UiTest {
 protected:
  Text& AddText(const Rectangle& area, std::string text) {
    Text& made = Add<Text>(area);
    made.SetFont(Make<Font>("Even", std::make_shared<EvenMetrics>()));
    made.FontSize = 20;
    made.SetText(std::move(text));
    return made;
  }
  // The visible text runs, each as "letters@x,y/" with the start of its baseline in pixels.
  std::string Seen() {
    // Coordinates are cut to whole pixels. No Step is needed before, as listing the drawing brings
    // the text up to date.
    std::string seen;
    for (const DrawPass& pass : ListDrawing(Engine_->GetScene())) {
      for (const DrawItem& item : pass.Items) {
        for (const TextRun& run : item.Text) {
          seen += run.Letters + "@" + std::to_string(static_cast<int>(run.Start.X)) + "," +
                  std::to_string(static_cast<int>(run.Start.Y)) + "/";
        }
      }
    }
    return seen;
  }
};

TEST(RichText, KnowsTagsFromWhatOnlyLooksLikeThem) {
  struct Case {
    const char* Text;
    const char* Letters;
  };
  // A tag with an unknown name or value stays in the text as it was written. The closing tag of a
  // known kind vanishes even so, as in the case with nocolor. Numbers that are not finite count as
  // unknown values.
  const Case cases[] = {
      {"a <b>bold</b> word", "a bold word"},
      {"<color=#FF0000>r</color><#00ff0080>g</color><color=\"blue\">b</color>", "rgb"},
      {"1 < 2 and 3 > 2", "1 < 2 and 3 > 2"},
      {"<nothing>x</nothing> <color=nocolor>y</color>", "<nothing>x</nothing> <color=nocolor>y"},
      {"<size=50%>a</size><size=+4>b</size><mspace=0.6em>12</mspace>", "ab12"},
      {"one<br>two", "one\ntwo"},
      {"<link=\"id\"><style=url>open</style></link>", "open"},
      {"<b>not closed", "not closed"},
      {"<size=nan>a<mspace=inf>b<cspace=-infinityem>c", "<size=nan>a<mspace=inf>b<cspace=-infinityem>c"},
  };
  for (const Case& each : cases) {
    std::u32string letters;
    for (const Letter& letter : RichText::Read(each.Text).Letters) letters += letter.Code;
    EXPECT_EQ(ToUtf8(letters), each.Letters);
  }
  const RichText text = RichText::Read("+5%<sprite=0><sprite=\"Set\" name=\"coin\">");
  ASSERT_EQ(text.Sprites.size(), 2u);
  EXPECT_EQ(text.Sprites[0].Index, 0);
  EXPECT_EQ(text.Sprites[1].Set + "/" + text.Sprites[1].Name, "Set/coin");
  const RichText link = RichText::Read("a <link=\"id\"><style=url>link</style></link>");
  // Style is an index into Styles, and the last letter stands inside the style tag.
  EXPECT_TRUE(link.Styles.at(static_cast<std::size_t>(link.Letters.back().Style)).Tint);
}

TEST(RichText, TakesOnlyFiniteNumbersAsTheIndexOfASprite) {
  // What is no finite float is taken as the name of a set, and 1e99 is too large for one. 3e38
  // still fits, so it is a number and is cut to the range from -1 to 1'000'000.
  const struct {
    std::string Value, Set;
    int Index;
  } cases[] = {
      {"nan", "nan", -1}, {"inf", "inf", -1}, {"1e99", "1e99", -1}, {"3e38", "", 1'000'000}, {"-3e38", "", -1}};
  for (const auto& [value, set, index] : cases) {
    const SpriteTag sprite = RichText::Read("<sprite=" + value + ">").Sprites.at(0);
    EXPECT_EQ(sprite.Set, set) << value;
    EXPECT_EQ(sprite.Index, index) << value;
  }
}

// So many that quadratic time would exceed the test's time limit.
TEST(RichText, ReadsManyLinksInLinearTime) {
  constexpr std::size_t kLinks = 150'000;
  std::string markup;
  for (std::size_t i = 0; i < kLinks; ++i) markup += "<link=a>b</link>";
  const RichText text = RichText::Read(markup + "<link=z>x<b>y</b>z</link>");
  EXPECT_EQ(text.Links.size(), kLinks + 1);
  // Each of the earlier links gives one letter, so index kLinks is the x of the last link. The z
  // after the bold part has to return to the style of that x instead of getting a new one.
  EXPECT_EQ(text.Letters.back().Style, text.Letters[kLinks].Style);
}

TEST_F(TextTest, KeepsItsSizeFiniteWhateverTheTagsSay) {
  // Each number fits into a float by itself, but multiplied by the font size of 20, or added to
  // another, it would pass the limit of about 3.4e38 and become infinite.
  for (const char* each : {"<size=3e38em>ab", "<size=+3e38><size=+3e38>ab", "<mspace=3e38em>ab", "<cspace=3e38>ab"}) {
    const Vector2 size = AddText({0, 0, 100, 100}, each).PreferredSizeWithin();
    EXPECT_TRUE(std::isfinite(size.X) && std::isfinite(size.Y)) << each;
  }
}

TEST_F(TextTest, WrapsAtWordsAndStandsWhereItIsAligned) {
  Text& text = AddText({100, 100, 100, 100}, "one two three");
  // With "three" the first line would be 130 pixels wide in a box of 100. The baselines are 200 -
  // 16 = 184 and 20 less.
  EXPECT_EQ(Seen(), "one two @100,184/three@100,164/");
  text.TextAlignment = Alignment::LowerRight;
  // The space at the end of the line is drawn but not counted: "one two" is 70 wide and starts at
  // 200 - 70 = 130.
  EXPECT_EQ(Seen(), "one two @130,124/three@150,104/");
  text.Wraps = false;
  text.TextAlignment = Alignment::MiddleCenter;
  // Without wrapping the 130 pixels stick out evenly on both sides: 150 - 65 = 85.
  EXPECT_EQ(Seen(), "one two three@85,144/");
  text.Wraps = true;
  text.SetText("extraordinary");
  // A word too long for a line is broken after the ten letters that fit.
  EXPECT_EQ(Seen(), "extraordin@100,154/ary@135,134/");
}

TEST_F(TextTest, ShowsOnlyTheFirstLetters) {
  Text& text = AddText({0, 0, 200, 20}, "<b>12</b>3<color=red>4</color>");
  EXPECT_EQ(text.CharacterCount(), 4);
  text.MaxVisibleCharacters = 3;
  // The change from bold to plain starts a new run. The letter beyond the limit is not drawn.
  EXPECT_EQ(Seen(), "12@0,4/3@20,4/");
  text.MaxVisibleCharacters = 0;
  EXPECT_EQ(Seen(), "");
}

TEST_F(TextTest, ShowsPicturesAmongItsLetters) {
  const auto icons = Make<TextSprites>();
  icons->Name = "Icons";
  const auto coin = Sprite::Of(Make<Texture>(8, 8));
  icons->Sprites.Add() = coin;
  TextAssets& assets = Engine_->Get<TextAssets>();
  assets.AddSprites(icons);
  // The same set cannot be added twice.
  EXPECT_THROW(assets.AddSprites(icons), ArgumentException);

  Text& text = AddText({0, 0, 200, 20}, "5<sprite=0>6");
  // The square picture is as wide as the font size, 20 pixels, so the 6 starts at 10 + 20 = 30.
  EXPECT_EQ(Seen(), "5@0,4/6@30,4/");
  EXPECT_EQ(text.MainTexture(), coin->From);
  EXPECT_EQ(text.GetMesh().Vertices.size(), 4u);
  // The picture counts as the second character, so a limit of one hides it, and its four corners
  // leave the mesh.
  text.MaxVisibleCharacters = 1;
  EXPECT_TRUE(text.GetMesh().Vertices.empty());
}

TEST(TextAssetsTest, KeepTheirDefaultPicturesWhileUnusedAssetsAreUnloaded) {
  const FakePlatform platform;
  const auto engine = Make<Engine>();
  platform.Files->Write(platform.Root / "icons/assets.json",
                        R"([{"path": "TextSprites.asset", "value": {"type": "TextSprites"}}])");
  const auto icons = Assets::Current().Open(platform.Root / "icons");
  const auto unloading = Assets::Current().UnloadUnused();
  // Unloading is spread over frames. No text here uses the pictures, and they are looked up before
  // each frame to show that they stay there throughout.
  for (int frame = 0; frame < 5; ++frame) {
    EXPECT_TRUE(engine->Get<TextAssets>().FindSprites(""));
    engine->Step(0.1f);
  }
  EXPECT_TRUE(unloading.IsDone());
}

TEST_F(TextTest, FindsTheLargestSizeThatFitsAndKeepsIt) {
  Text& text = AddText({0, 0, 100, 100}, "1234 567");
  text.MinFontSize = 10;
  text.MaxFontSize = 200;
  text.AutoSize = true;
  // At 50 the word "1234" is 4 * 25 = 100 wide and two lines are 100 high. On a single line the
  // eight characters allow 100 / 4 = 25.
  EXPECT_NEAR(text.CurrentFontSize(), 50, 0.1f);  // two lines of it; no word breaks
  text.Wraps = false;
  EXPECT_NEAR(text.CurrentFontSize(), 25, 0.1f);
  // Turning it off keeps the size that was found. A new fit for ten letters would give 20, which
  // is also the FontSize set at the start.
  text.AutoSize = false;
  text.SetText("1234567890");
  EXPECT_NEAR(text.CurrentFontSize(), 25, 0.1f);
}

TEST_F(TextTest, GivesItsBoxTheRoomItNeeds) {
  Text& text = AddText({0, 0, 100, 10}, "one two three");
  ContentSizeFitter& fitter = text.Owner().Add<ContentSizeFitter>();
  fitter.Vertical = ContentSizeFitter::Fit::PreferredSize;
  Step();
  // The width is fixed at 100, so the text wraps into two lines of 20.
  EXPECT_EQ(text.Rect().Size(), Vector2(100, 40));
  text.SetText("one");
  Step();
  EXPECT_EQ(text.Rect().Size(), Vector2(100, 20));
  fitter.Horizontal = ContentSizeFitter::Fit::PreferredSize;
  text.SetText("one two");
  Step();
  // Now the width follows the text as well: seven characters of 10 pixels.
  EXPECT_EQ(text.Rect().Size(), Vector2(70, 20));
}

TEST_F(TextTest, FindsTheLinkUnderAFinger) {
  Text& text = AddText({100, 100, 100, 40}, "see <link=\"terms\">our terms</link>");
  // The first line covers Y from 120 to 140 and reads "see our ", with the link starting at X =
  // 140. So 110 lies before it and 145 on it.
  EXPECT_FALSE(text.FindLink({110, 130}, nullptr));
  const auto link = text.FindLink({145, 130}, nullptr);
  ASSERT_TRUE(link);
  EXPECT_EQ(link->Id, "terms");
  EXPECT_EQ(link->Text, "our terms");
  EXPECT_TRUE(text.FindLink({110, 110}, nullptr));  // its second line
  // The second line holds "terms", which ends at X = 150.
  EXPECT_FALSE(text.FindLink({190, 110}, nullptr));
}

}  // namespace
}  // namespace qs
