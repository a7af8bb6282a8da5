/*
 * Checks that controls grown from a bare component, without any art, can be used by touch.
 * GrowTemplate builds a template for Screenful, a copy is put on the canvas, and its controls are
 * then tapped and read through the Ref members, which no test code fills in.
 */
#include "engine/assets/grown.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/test/ui_fixture.h"
#include "engine/ui/toggle.h"

namespace qs {
namespace {

// One of each control, as a screen without art has them.
class Screenful : public Component {
 public:
  Ref<Button> Close{"_close"};
  Ref<Toggle> Music{"_music"};
  Ref<Slider> Volume{"_volume"};
  Ref<InputField> Name{"_name"};
  Ref<Dropdown> Language{"_language"};
  Ref<ScrollView> List{"_list"};
  Ref<Canvas> Raised{"_raised"};
  Ref<Text> Title{"_title"};
};

class SkeletonTest : public UiTest {
 protected:
  // Taps the centre of the part, turned into world coordinates with the depth dropped. For the
  // slider this means a value of 0.5.
  void TapOn(const Component& part) { Tap(part.Rect().ToWorld(part.Rect().LocalRectangle().Center()).Flat()); }
};

TEST_F(SkeletonTest, ControlsWorkWithoutArt) {
  for (const Growth growth : {Growth::Full, Growth::Minimal}) {
    Screenful& screen = Instantiate(*GrowTemplate<Screenful>(growth)->Get<Screenful>(), &Root);
    int clicks = 0;
    screen.Close->Clicked += [&] { ++clicks; };
    Step();
    TapOn(*screen.Close);
    EXPECT_EQ(clicks, 1);
    TapOn(*screen.Music);
    EXPECT_TRUE(screen.Music->IsOn());
    TapOn(*screen.Volume);
    EXPECT_FLOAT_EQ(screen.Volume->Value(), 0.5f);
    TapOn(*screen.Name);
    // Stops here if the tap gave no focus, since the typed text would have nowhere to go.
    ASSERT_TRUE(screen.Name->IsFocused());
    Keyboard->SetText("Ada");
    Keyboard->Submit();
    Step();
    EXPECT_EQ(screen.Name->TextComponent->GetText(), "Ada");
    screen.Language->SetOptions({{"English"}, {"Deutsch"}});
    screen.Language->SetValue(1);
    EXPECT_EQ(screen.Language->Value(), 1);
    // Removes the screen before the next round puts its own in the same place, and before clicks,
    // which the handler refers to, goes out of scope.
    DestroyNow(screen.Owner());
  }
}

}  // namespace
}  // namespace qs
