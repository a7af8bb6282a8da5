/*
 * Tests three independent widgets: a number that counts up in a text, a switch for a text's
 * material and colour, and a watcher that shows a backdrop while overlays exist among its
 * children.
 */
#include "client/gui/widgets/overlay.h"
#include "client/gui/widgets/text_material_overrider.h"
#include "client/gui/widgets/text_value_ticker.h"
#include "engine/testing/stage.h"

namespace qs::widgets {
namespace {

TEST(TextValueTicker, CountsInItsOwnTextWithSeparatorsOutsideTheFixedWidth) {
  Stage stage;
  auto& ticker = stage.Open<TextValueTicker>(Growth::Minimal);
  EXPECT_FALSE(ticker.HasTarget());
  const Text& text = ticker.Owner().Add<Text>();
  EXPECT_TRUE(ticker.HasTarget());

  ticker.Tween(0, 1'000'000);
  stage.Wait(0.5f);
  // Half a second brings three quarters of the way, not half, so the count slows down towards its
  // end.
  EXPECT_EQ(text.GetText(), "750,000");
  stage.Wait(0.5f);
  EXPECT_EQ(text.GetText(), "1,000,000");

  ticker.UseMonospace = true;
  ticker.Monospace = 0.6f;
  // Equal start and end values still write the text, here within one frame despite the duration of
  // 5.
  ticker.Tween(1234, 1234, 5);
  stage.Step();
  EXPECT_EQ(text.GetText(), "<mspace=0.6>1</mspace>,<mspace=0.6>234</mspace>");
}

TEST(TextMaterialOverrider, GivesBackWhatTheTextHadBeforeTheFirstOverride) {
  Stage stage;
  auto& overrider = stage.Open<TextMaterialOverrider>();
  Text& text = *overrider.Target;
  const auto own = Make<Material>("own");
  const Color red{1, 0, 0};
  text.SetMaterial(own);
  text.SetColor(red);

  // The leading false must change nothing, as nothing was saved yet; the second true must not save
  // the override as the text's own look.
  for (const bool isOverriding : {false, true, true, false}) {
    CallOperation(overrider.Owner(), "OverrideDefault", isOverriding);
    EXPECT_EQ(text.SharedMaterial(), isOverriding ? overrider.Material.Get() : own);
    EXPECT_EQ(*text.Tint, isOverriding ? Color() : red);
  }
}

TEST(OverlayWatcher, ShowsTheBackdropWhileAnyOverlayIsBelowIt) {
  Stage stage;
  auto& backdrop = stage.Canvas().AddChild("Backdrop").Add<Image>();
  backdrop.SetEnabled(false);
  auto& watcher = stage.Canvas().AddChild("Watcher").Add<OverlayWatcher>();
  watcher.Image = &backdrop;
  const auto overlay = GrowTemplate<Overlay>();

  GameObject& other = watcher.Owner().AddChild("Other");
  EXPECT_FALSE(backdrop.IsEnabled());
  GameObject& first = Instantiate(*overlay, &watcher.Owner());
  EXPECT_TRUE(backdrop.IsEnabled());
  GameObject& second = Instantiate(*overlay, &watcher.Owner());
  DestroyNow(first);
  EXPECT_TRUE(backdrop.IsEnabled());
  DestroyNow(second);
  EXPECT_FALSE(backdrop.IsEnabled());

  // Switched on by hand, the backdrop shows that removing even a child that is no overlay makes
  // the watcher look again.
  backdrop.SetEnabled(true);
  DestroyNow(other);
  EXPECT_FALSE(backdrop.IsEnabled());
}

}  // namespace
}  // namespace qs::widgets
