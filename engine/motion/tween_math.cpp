/*
 * Supplies the arithmetic that lets tweens treat numbers, vectors, colors and rotations alike.
 * Blend finds the value at a share between two ends, WayBetween gives the offset from one value to
 * another, Follow applies such an offset, and LengthOf measures it. Following the way between two
 * values leads back to the second, apart from rounding and clamping. Whole numbers stop at the
 * limits of their type instead of wrapping around.
 */
#include "engine/motion/tween_math.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

namespace qs {
namespace {

// Clamps before the cast, since converting a double outside the type's range is undefined. The
// largest 64-bit integer rounds up to 2^63 as a double, which no longer fits, so equality with
// kHigh must clamp too.
template <class T>
T Limit(double value) {
  constexpr double kLow = static_cast<double>(std::numeric_limits<T>::min());
  constexpr double kHigh = static_cast<double>(std::numeric_limits<T>::max());
  if (value >= kHigh) return std::numeric_limits<T>::max();
  if (value <= kLow) return std::numeric_limits<T>::min();
  return static_cast<T>(value);
}

// A sum overflows only if both operands have the same sign, so the sign of `b` tells which limit
// was passed.
template <class T>
T Add(T a, T b) {
  T sum;
  if (!__builtin_add_overflow(a, b, &sum)) return sum;
  return b > 0 ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}

// From 0 to 100 at share 0.75, this steps back 25 from 100. Shares outside 0 to 1 extrapolate from
// the start: 1.5 gives 150.
template <class T>
T BlendWhole(T from, T to, double share) {
  if (share == 1) return to;
  // Compute from the nearer end, so that large balances keep their last digits near both ends.
  const double way = static_cast<double>(to) - static_cast<double>(from);
  if (share > 0.5 && share < 1) return Add(to, Limit<T>(std::nearbyint(way * (share - 1))));
  return Add(from, Limit<T>(std::nearbyint(way * share)));
}

// Returns `to` minus `from`. As 32-bit integers, -2000000000 to 2000000000 is too far to represent
// and gives 2147483647.
template <class T>
T Subtract(T from, T to) {
  T way;
  if (!__builtin_sub_overflow(to, from, &way)) return way;
  return to > from ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}

}  // namespace

// Returns the end itself at share 1, because the sum can round: from 1e17 to 1 it would give 0.
double Blend(double from, double to, double share) { return share == 1 ? to : from + (to - from) * share; }
float Blend(float from, float to, double share) {
  return static_cast<float>(Blend(static_cast<double>(from), static_cast<double>(to), share));
}
std::int32_t Blend(std::int32_t from, std::int32_t to, double share) { return BlendWhole(from, to, share); }
std::int64_t Blend(std::int64_t from, std::int64_t to, double share) { return BlendWhole(from, to, share); }
Vector2 Blend(Vector2 from, Vector2 to, double share) {
  return {Blend(from.X, to.X, share), Blend(from.Y, to.Y, share)};
}
Vector3 Blend(Vector3 from, Vector3 to, double share) {
  return {Blend(from.X, to.X, share), Blend(from.Y, to.Y, share), Blend(from.Z, to.Z, share)};
}
Color Blend(const Color& from, const Color& to, double share) {
  return {Blend(from.R, to.R, share), Blend(from.G, to.G, share), Blend(from.B, to.B, share),
          Blend(from.A, to.A, share)};
}
Quaternion Blend(const Quaternion& from, const Quaternion& to, double share) {
  return share == 1 ? to : Slerp(from, to, static_cast<float>(share));
}

float Follow(float from, float way) { return from + way; }
double Follow(double from, double way) { return from + way; }
std::int32_t Follow(std::int32_t from, std::int32_t way) { return Add(from, way); }
std::int64_t Follow(std::int64_t from, std::int64_t way) { return Add(from, way); }
Vector2 Follow(Vector2 from, Vector2 way) { return from + way; }
Vector3 Follow(Vector3 from, Vector3 way) { return from + way; }
Color Follow(const Color& from, const Color& way) {
  return {from.R + way.R, from.G + way.G, from.B + way.B, from.A + way.A};
}
// The offset multiplies on the right, to match WayBetween, which puts the inverse on the left.
// Rotations don't commute, so both must keep this order.
Quaternion Follow(const Quaternion& from, const Quaternion& way) { return from * way; }

float WayBetween(float from, float to) { return to - from; }
double WayBetween(double from, double to) { return to - from; }
std::int32_t WayBetween(std::int32_t from, std::int32_t to) { return Subtract(from, to); }
std::int64_t WayBetween(std::int64_t from, std::int64_t to) { return Subtract(from, to); }
Vector2 WayBetween(Vector2 from, Vector2 to) { return to - from; }
Vector3 WayBetween(Vector3 from, Vector3 to) { return to - from; }
Color WayBetween(const Color& from, const Color& to) {
  return {to.R - from.R, to.G - from.G, to.B - from.B, to.A - from.A};
}
Quaternion WayBetween(const Quaternion& from, const Quaternion& to) { return from.Inverse() * to; }

double LengthOf(double way) { return std::abs(way); }
double LengthOf(Vector2 way) { return way.Length(); }
double LengthOf(Vector3 way) { return way.Length(); }
// Treats the four channels as one vector: a change of 0.5 in each has length 1.
double LengthOf(const Color& way) { return std::hypot(std::hypot(way.R, way.G), std::hypot(way.B, way.A)); }
// The rotation's angle in degrees: W is the cosine of half the angle, so 0.7071 gives about 90.
// The absolute value makes a quaternion and its negative, which are the same rotation, equally
// long, and the cap keeps a W rounded above 1 from turning acos into NaN.
double LengthOf(const Quaternion& way) {
  return 2 * std::acos(std::min(std::abs(static_cast<double>(way.W)), 1.0)) * 180 / std::numbers::pi;
}

}  // namespace qs
