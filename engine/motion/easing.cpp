#include "engine/motion/easing.h"

#include <cmath>
#include <iterator>
#include <numbers>
#include <string>

#include "base/json.h"
#include "engine/scene/setting_values.h"
#include "engine/scene/template_scope.h"

namespace qs {
namespace {

constexpr double kPi = std::numbers::pi;
constexpr double kOvershoot = 1.70158;  // Back goes a tenth too far
constexpr double kOvershootBothEnds = kOvershoot * 1.525;

// Each family is written once, as it starts; the other two forms mirror it.
using Start = double (*)(double);

double Sine(double t) { return 1 - std::cos(t * kPi / 2); }
double Quad(double t) { return t * t; }
double Cubic(double t) { return t * t * t; }
double Quart(double t) { return t * t * t * t; }
double Quint(double t) { return t * t * t * t * t; }
double Expo(double t) { return t <= 0 ? 0 : std::exp2(10 * t - 10); }
double Circ(double t) { return 1 - std::sqrt(1 - t * t); }
double Back(double t) { return t * t * ((kOvershoot + 1) * t - kOvershoot); }
double BackBothEnds(double t) { return t * t * ((kOvershootBothEnds + 1) * t - kOvershootBothEnds); }
double Elastic(double t) { return t <= 0 ? 0 : -std::exp2(10 * t - 10) * std::sin((10 * t - 10.75) * 2 * kPi / 3); }
double ElasticBothEnds(double t) {
  return t <= 0 ? 0 : -std::exp2(10 * t - 10) * std::sin((10 * t - 11.125) * 2 * kPi / 4.5);
}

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
  const char* Name;
  double (*Shape)(Start, double);
  Start Family;
};

double Straight(double t) { return t; }

// In the order of the enumeration.
constexpr Form kForms[] = {
    {"Unset", Out, Quad},
    {"Linear", In, Straight},
    {"InSine", In, Sine},
    {"OutSine", Out, Sine},
    {"InOutSine", InOut, Sine},
    {"InQuad", In, Quad},
    {"OutQuad", Out, Quad},
    {"InOutQuad", InOut, Quad},
    {"InCubic", In, Cubic},
    {"OutCubic", Out, Cubic},
    {"InOutCubic", InOut, Cubic},
    {"InQuart", In, Quart},
    {"OutQuart", Out, Quart},
    {"InOutQuart", InOut, Quart},
    {"InQuint", In, Quint},
    {"OutQuint", Out, Quint},
    {"InOutQuint", InOut, Quint},
    {"InExpo", In, Expo},
    {"OutExpo", Out, Expo},
    {"InOutExpo", InOut, Expo},
    {"InCirc", In, Circ},
    {"OutCirc", Out, Circ},
    {"InOutCirc", InOut, Circ},
    {"InBack", In, Back},
    {"OutBack", Out, Back},
    {"InOutBack", InOut, BackBothEnds},
    {"InElastic", In, Elastic},
    {"OutElastic", Out, Elastic},
    {"InOutElastic", InOut, ElasticBothEnds},
    {"InBounce", In, Bounce},
    {"OutBounce", Out, Bounce},
    {"InOutBounce", InOut, Bounce},
};
static_assert(std::size(kForms) == static_cast<std::size_t>(Easing::InOutBounce) + 1);

}  // namespace

double Ease(Easing easing, double progress) {
  if (!(progress > 0)) return 0;
  if (progress >= 1) return 1;
  const Form& form = kForms[static_cast<std::size_t>(easing)];
  return form.Shape(form.Family, progress);
}

void ReadSetting(const Json& json, Easing& value) {
  std::string name;
  ReadSetting(json, name);
  for (std::size_t i = 0; i < std::size(kForms); ++i) {
    if (name == kForms[i].Name) {
      value = static_cast<Easing>(i);
      return;
    }
  }
  throw TemplateException("there is no easing \"" + name + "\"");
}

}  // namespace qs
