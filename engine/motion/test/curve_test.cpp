/*
 * Checks how curves and gradients are evaluated between, at and beyond their keys, and which JSON
 * forms they accept. Read parses the text and fills a value through ReadSetting, so a refused form
 * shows up as a TemplateException. Expected values are worked out by hand from the keys.
 */
#include "engine/motion/curve.h"

#include <gtest/gtest.h>

#include <limits>

#include "base/json.h"
#include "engine/motion/gradient.h"
#include "engine/scene/template_scope.h"

namespace qs {
namespace {

template <class T>
T Read(const char* text) {
  T value;
  ReadSetting(Json::Parse(text), value);
  return value;
}

TEST(Curve, RunsThroughItsKeysWithTheirSlopes) {
  EXPECT_FLOAT_EQ(Curve().Evaluate(0.25f), 0.25f);
  EXPECT_EQ(Curve(std::vector<Curve::Key>()).Evaluate(0.5f), 0);

  const Curve smooth({{1, 10}, {0, 0}});  // flat at both ends, keys in any order
  EXPECT_FLOAT_EQ(smooth.Evaluate(0), 0);
  // With flat ends the share is 3t² - 2t³, which is 0.15625 at a quarter, times 10.
  EXPECT_FLOAT_EQ(smooth.Evaluate(0.25f), 1.5625f);
  EXPECT_FLOAT_EQ(smooth.Evaluate(0.5f), 5);
  EXPECT_FLOAT_EQ(smooth.Evaluate(3), 10);

  // A key holds time, value, slope before and slope after. Slopes count per unit of time: at the
  // middle, 8 over a span of 2 adds 0.125 * 16 = 2 to the halfway value 2.
  const Curve steep({{0, 0, 0, 8}, {2, 4, 0, 0}});
  EXPECT_FLOAT_EQ(steep.Evaluate(1), 4);

  // An infinite slope holds the earlier value until the next key's time is reached.
  constexpr float kStep = std::numeric_limits<float>::infinity();
  const Curve steps({{0, 1, 0, kStep}, {1, 5, kStep, 0}});
  EXPECT_FLOAT_EQ(steps.Evaluate(0.99f), 1);
  EXPECT_FLOAT_EQ(steps.Evaluate(1), 5);
}

TEST(Curve, GoesOnAsItWasTold) {
  // Keys without slopes form a straight line, so the value is time - 1. Loop moves -0.5 on by the
  // span of 2 to 1.5, while PingPong mirrors 3.5 about 3 to 2.5.
  const auto curve = Read<Curve>(R"({"keys": [[1, 0], [3, 2]], "before": "Loop", "after": "PingPong"})");
  const std::pair<float, float> kCases[] = {{-0.5f, 0.5f}, {0.5f, 1.5f}, {2, 1},       {3, 2},
                                            {3.5f, 1.5f},  {5, 0},       {5.5f, 0.5f}, {7, 2}};
  for (const auto& [time, value] : kCases) EXPECT_FLOAT_EQ(curve.Evaluate(time), value) << time;
}

TEST(Curve, IsReadFromTemplates) {
  const auto curve = Read<Curve>("[[0, 0], [1, 2, 0], [2, 0, -2, 0]]");
  // A missing slope follows the line to the neighbouring key, here 2, and is 0 where there is
  // none; a single slope serves both sides.
  EXPECT_EQ(curve, Curve({{0, 0, 0, 2}, {1, 2, 0, 0}, {2, 0, -2, 0}}));
  // Keys out of order are refused here, although the constructor accepts them.
  for (const char* bad :
       {"3", "[[0]]", "[[0, 1, 2, 3, 4]]", "[[1, 0], [0, 0]]", R"({"kyes": []})", R"({"keys": [], "after": "Once"})"}) {
    EXPECT_THROW(Read<Curve>(bad), TemplateException) << bad;
  }
}

TEST(Gradient, BlendsColoursAndOpacityApart) {
  EXPECT_EQ(Gradient().Evaluate(0.5f), Color());
  const auto gradient =
      Read<Gradient>(R"({"colors": [[0, 1, 0, 0], [0.5, 0, 1, 0], [1, 0, 0, 1]], "alphas": [[0.5, 1], [1, 0]]})");
  // Opacity has its own keys, so it stays 1 until 0.5 while the colour already changes.
  EXPECT_EQ(gradient.Evaluate(-1), Color(1, 0, 0, 1));
  EXPECT_EQ(gradient.Evaluate(0.25f), Color(0.5f, 0.5f, 0, 1));
  EXPECT_EQ(gradient.Evaluate(0.75f), Color(0, 0.5f, 0.5f, 0.5f));
  EXPECT_EQ(gradient.Evaluate(2), Color(0, 0, 1, 0));

  const auto steps = Read<Gradient>(R"({"colors": [[0.5, 1, 0, 0], [1, 0, 0, 1]], "mode": "Steps"})");
  // In steps a key's colour holds up to and including its own time; past 0.5 the next colour
  // applies. Without alphas the result is opaque.
  EXPECT_EQ(steps.Evaluate(0.5f), Color(1, 0, 0, 1));
  EXPECT_EQ(steps.Evaluate(0.6f), Color(0, 0, 1, 1));
  EXPECT_THROW(Read<Gradient>(R"({"colors": [[0, 1, 0]]})"), TemplateException);
}

}  // namespace
}  // namespace qs
