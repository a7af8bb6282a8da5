/*
 * Checks that colour and opacity tweens work on a graphic's tint and on a component that offers
 * only Alpha and SetAlpha.
 */
#include "engine/motion/graphic_tweens.h"

#include "engine/motion/test/motion_test.h"

namespace qs {
namespace {

class Icon : public Graphic {};

class Fader : public Component {
 public:
  float Alpha() const { return _alpha; }
  void SetAlpha(float alpha) { _alpha = alpha; }

 private:
  float _alpha = 0;
};

TEST_F(MotionTest, FadesWhatHasAColourOrAnOpacity) {
  Icon& graphic = Create("icon").Add<Icon>();
  graphic.SetColor({1, 0, 0, 1});
  TweenAlpha(graphic, 0, 1).SetEase(Easing::Linear);
  Step(0.25f, 2);
  EXPECT_EQ(*graphic.Tint, Color(1, 0, 0, 0.5f));
  // The fade has half its time left and would go on writing the tint's opacity beside the colour
  // tween below.
  EXPECT_EQ(Tween::KillAllOf(graphic), 1);

  Fader& fader = graphic.Owner().Add<Fader>();
  TweenAlpha(fader, 1, 0.25f);
  TweenColor(graphic, {0, 0, 1, 1}, 0.25f);
  Step(0.25f);
  EXPECT_EQ(*graphic.Tint, Color(0, 0, 1, 1));
  EXPECT_EQ(fader.Alpha(), 1);
}

}  // namespace
}  // namespace qs
