/*
 * Checks each easing against a table of precomputed values and checks that templates name easings
 * by text. For one table row, Ease is sampled at three inner points with a small tolerance, then
 * at both ends and beyond the end, where the result must be exact. A final count ties the table to
 * the enumeration.
 */
#include "engine/motion/easing.h"

#include <gtest/gtest.h>

#include "base/enum_name.h"
#include "base/json.h"
#include "engine/scene/template_scope.h"

namespace qs {
namespace {

// One row of the table: an easing and its expected shares of the way.
struct Case {
  Easing Way;
  double AtFifth, AtHalf, NearEnd;  // after 0.2, 0.5 and 0.9 of the time
};

// The values are rounded to six decimals, so comparisons need a tolerance. For example, InQuad
// after 0.2 gives 0.2² = 0.04 and OutQuad gives 1 - 0.8² = 0.36. Back and Elastic leave the range
// from 0 to 1 on purpose: OutElastic stands at 1.125 after 0.2.
constexpr Case kCases[] = {
    {Easing::Linear, 0.200000, 0.500000, 0.900000},      {Easing::InSine, 0.048943, 0.292893, 0.843566},
    {Easing::OutSine, 0.309017, 0.707107, 0.987688},     {Easing::InOutSine, 0.095492, 0.500000, 0.975528},
    {Easing::InQuad, 0.040000, 0.250000, 0.810000},      {Easing::OutQuad, 0.360000, 0.750000, 0.990000},
    {Easing::InOutQuad, 0.080000, 0.500000, 0.980000},   {Easing::InCubic, 0.008000, 0.125000, 0.729000},
    {Easing::OutCubic, 0.488000, 0.875000, 0.999000},    {Easing::InOutCubic, 0.032000, 0.500000, 0.996000},
    {Easing::InQuart, 0.001600, 0.062500, 0.656100},     {Easing::OutQuart, 0.590400, 0.937500, 0.999900},
    {Easing::InOutQuart, 0.012800, 0.500000, 0.999200},  {Easing::InQuint, 0.000320, 0.031250, 0.590490},
    {Easing::OutQuint, 0.672320, 0.968750, 0.999990},    {Easing::InOutQuint, 0.005120, 0.500000, 0.999840},
    {Easing::InExpo, 0.003906, 0.031250, 0.500000},      {Easing::OutExpo, 0.750000, 0.968750, 0.998047},
    {Easing::InOutExpo, 0.007812, 0.500000, 0.998047},   {Easing::InCirc, 0.020204, 0.133975, 0.564110},
    {Easing::OutCirc, 0.600000, 0.866025, 0.994987},     {Easing::InOutCirc, 0.041742, 0.500000, 0.989898},
    {Easing::InBack, -0.046451, -0.087698, 0.591172},    {Easing::OutBack, 0.705802, 1.087697, 1.014314},
    {Easing::InOutBack, -0.092556, 0.500000, 1.037519},  {Easing::InElastic, -0.001953, -0.015625, -0.250000},
    {Easing::OutElastic, 1.125000, 1.015625, 0.998047},  {Easing::InOutElastic, -0.003906, 0.500000, 0.999661},
    {Easing::InBounce, 0.060000, 0.234375, 0.924375},    {Easing::OutBounce, 0.302500, 0.765625, 0.988125},
    {Easing::InOutBounce, 0.113750, 0.500000, 0.970000},
};

TEST(Easing, FollowsItsFormula) {
  for (const Case& each : kCases) {
    SCOPED_TRACE(EnumName(each.Way));
    EXPECT_NEAR(Ease(each.Way, 0.2), each.AtFifth, 1e-5);
    EXPECT_NEAR(Ease(each.Way, 0.5), each.AtHalf, 1e-5);
    EXPECT_NEAR(Ease(each.Way, 0.9), each.NearEnd, 1e-5);
    // The ends must be exact, which a bare formula need not give: 2^(10(t - 1)), which fits the
    // InExpo row, is still about 0.001 at 0. Times past 1 stay at 1.
    EXPECT_EQ(Ease(each.Way, 0), 0);
    EXPECT_EQ(Ease(each.Way, 1), 1);
    EXPECT_EQ(Ease(each.Way, 1.5), 1);
  }
  // Fails when an easing is added before InOutBounce without a row here.
  EXPECT_EQ(std::size(kCases), static_cast<std::size_t>(Easing::InOutBounce));
  // An easing that was not set behaves as OutQuad, also the default pace of tweens.
  EXPECT_EQ(Ease(Easing::Unset, 0.3), Ease(Easing::OutQuad, 0.3));
}

TEST(Easing, IsNamedByTemplates) {
  Easing easing{};
  ReadSetting("InOutBack", easing);
  EXPECT_EQ(easing, Easing::InOutBack);
  // Unknown names and plain numbers are both refused.
  EXPECT_THROW(ReadSetting("Sideways", easing), TemplateException);
  EXPECT_THROW(ReadSetting(3, easing), TemplateException);
}

}  // namespace
}  // namespace qs
