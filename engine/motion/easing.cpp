/*
 * Computes easing curves from one starting shape per family. Ease looks up a row of the table by
 * the enumeration value, and the row pairs a family with the function that plays it as it is,
 * reversed, or as two mirrored halves. Ease settles both ends itself, so the shapes only see
 * progress strictly between 0 and 1.
 */
#include "engine/motion/easing.h"

#include <cmath>
#include <iterator>
#include <numbers>

#include "engine/motion/named_member.h"

namespace qs {
namespace {

constexpr double kPi = std::numbers::pi;
constexpr double kOvershoot = 1.70158;  // makes Back overshoot by 10%
constexpr double kOvershootBothEnds = kOvershoot * 1.525;

// Only the In form of each family is written out; Out and InOut mirror it.
using Start = double (*)(double);

double Sine(double t) { return 1 - std::cos(t * kPi / 2); }
double Quad(double t) { return t * t; }
double Cubic(double t) { return t * t * t; }
double Quart(double t) { return t * t * t * t; }
double Quint(double t) { return t * t * t * t * t; }
// The power is still about 0.001 at t = 0, so the start is set to 0 explicitly.
double Expo(double t) { return t <= 0 ? 0 : std::exp2(10 * t - 10); }
double Circ(double t) { return 1 - std::sqrt(1 - t * t); }
double Back(double t) { return t * t * ((kOvershoot + 1) * t - kOvershoot); }
double BackBothEnds(double t) { return t * t * ((kOvershootBothEnds + 1) * t - kOvershootBothEnds); }
double Elastic(double t) { return t <= 0 ? 0 : -std::exp2(10 * t - 10) * std::sin((10 * t - 10.75) * 2 * kPi / 3); }
double ElasticBothEnds(double t) {
  return t <= 0 ? 0 : -std::exp2(10 * t - 10) * std::sin((10 * t - 11.125) * 2 * kPi / 4.5);
}

// The arcs are laid out from the end, where the value is 1. At left = 1 / 2.75 the first arc has
// dropped by 7.5625 / 2.75² = 1 and touches 0; the next one peaks at 1 - 0.75 = 0.25.
double Bounce(double t) {
  constexpr double kWidth = 2.75, kHeight = 7.5625;
  const double left = 1 - t;
  const auto arc = [&](double centre, double floor) {
    return 1 - (kHeight * (left - centre / kWidth) * (left - centre / kWidth) + floor);
  };
  if (left < 1 / kWidth) return arc(0, 0);
  if (left < 2 / kWidth) return arc(1.5, 0.75);
  if (left < 2.5 / kWidth) return arc(2.25, 0.9375);
  return arc(2.625, 0.984375);
}

double In(Start start, double t) { return start(t); }
double Out(Start start, double t) { return 1 - start(1 - t); }
double InOut(Start start, double t) { return t < 0.5 ? start(2 * t) / 2 : 1 - start(2 - 2 * t) / 2; }

struct Form {
  double (*Shape)(Start, double);
  Start Family;
};

double Straight(double t) { return t; }

// In the order of the enumeration.
constexpr Form kForms[] = {
    {Out, Quad},
    {In, Straight},
    {In, Sine},
    {Out, Sine},
    {InOut, Sine},
    {In, Quad},
    {Out, Quad},
    {InOut, Quad},
    {In, Cubic},
    {Out, Cubic},
    {InOut, Cubic},
    {In, Quart},
    {Out, Quart},
    {InOut, Quart},
    {In, Quint},
    {Out, Quint},
    {InOut, Quint},
    {In, Expo},
    {Out, Expo},
    {InOut, Expo},
    {In, Circ},
    {Out, Circ},
    {InOut, Circ},
    {In, Back},
    {Out, Back},
    {InOut, BackBothEnds},
    {In, Elastic},
    {Out, Elastic},
    {InOut, ElasticBothEnds},
    {In, Bounce},
    {Out, Bounce},
    {InOut, Bounce},
};
// Catches a value added to the end of the enumeration without a row here. It can't notice rows in
// the wrong order.
static_assert(std::size(kForms) == static_cast<std::size_t>(Easing::InOutBounce) + 1);

}  // namespace

double Ease(Easing easing, double progress) {
  // Written as a negation so that NaN also ends up at 0 and never reaches the shapes.
  if (!(progress > 0)) return 0;
  if (progress >= 1) return 1;
  const Form& form = kForms[static_cast<std::size_t>(easing)];
  return form.Shape(form.Family, progress);
}

void ReadSetting(const Json& json, Easing& value) { value = ReadMember(json, Easing::InOutBounce); }

}  // namespace qs
