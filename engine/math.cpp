/*
 * Rotations here are unit quaternions: AxisAngle builds one, Euler multiplies three of them,
 * LookAt derives one from three perpendicular axes, and ToEuler undoes Euler. In a product the
 * right-hand rotation acts first. Callers deal in degrees, which become radians just for the
 * trigonometry. The rest normalises and multiplies vectors and mixes or converts colours.
 */
#include "engine/math.h"

#include <algorithm>
#include <numbers>

namespace qs {
namespace {

constexpr float kRadians = std::numbers::pi_v<float> / 180;

// One added turn is enough, since asin and atan2 give at most 180 degrees either way: -90 becomes
// 270.
float Positive(float degrees) {
  // A tiny negative rounding error must give 0, not 360.
  if (std::abs(degrees) < 1e-4f) return 0;
  return degrees < 0 ? degrees + 360 : degrees;
}

}  // namespace

Vector3 Vector3::Normalised() const {
  // Very short vectors give zero, which LookAt relies on to detect directions it can't use.
  const float length = Length();
  return length > 1e-5f ? *this / length : Vector3();
}

float Dot(Vector3 a, Vector3 b) { return a.X * b.X + a.Y * b.Y + a.Z * b.Z; }

Vector3 Cross(Vector3 a, Vector3 b) { return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X}; }

Quaternion Quaternion::AxisAngle(Vector3 axis, float degrees) {
  const Vector3 unit = axis.Normalised() * std::sin(degrees * kRadians / 2);
  return {unit.X, unit.Y, unit.Z, std::cos(degrees * kRadians / 2)};
}

Quaternion Quaternion::Euler(Vector3 degrees) {
  return AxisAngle({0, 1, 0}, degrees.Y) * AxisAngle({1, 0, 0}, degrees.X) * AxisAngle({0, 0, 1}, degrees.Z);
}

Quaternion Quaternion::LookAt(Vector3 forward, Vector3 up) {
  const Vector3 z = forward.Normalised();
  if (z == Vector3()) return {};
  Vector3 x = Cross(up, z).Normalised();
  // The cross product vanishes when up is parallel to forward. With the default up, forward is
  // then vertical and the x axis is perpendicular to it.
  if (x == Vector3()) x = {1, 0, 0};
  const Vector3 y = Cross(z, x);
  const float trace = x.X + y.Y + z.Z;
  // Each branch divides by four times the component it finds first, and the choice keeps that one
  // well away from zero. Facing (0, 0, -1) gives a trace of -1 and ends in the y branch as (0, 1,
  // 0, 0), a half turn.
  if (trace > 0) {
    const float s = std::sqrt(trace + 1) * 2;
    return {(y.Z - z.Y) / s, (z.X - x.Z) / s, (x.Y - y.X) / s, s / 4};
  }
  if (x.X > y.Y && x.X > z.Z) {
    const float s = std::sqrt(1 + x.X - y.Y - z.Z) * 2;
    return {s / 4, (y.X + x.Y) / s, (z.X + x.Z) / s, (y.Z - z.Y) / s};
  }
  if (y.Y > z.Z) {
    const float s = std::sqrt(1 + y.Y - x.X - z.Z) * 2;
    return {(y.X + x.Y) / s, s / 4, (z.Y + y.Z) / s, (z.X - x.Z) / s};
  }
  const float s = std::sqrt(1 + z.Z - x.X - y.Y) * 2;
  return {(z.X + x.Z) / s, (z.Y + y.Z) / s, s / 4, (x.Y - y.X) / s};
}

Vector3 Quaternion::ToEuler() const {
  // Rounding can push the sine just past 1, where asin would give NaN.
  const float sine = std::clamp(2 * (W * X - Y * Z), -1.0f, 1.0f);
  Vector3 degrees;
  degrees.X = std::asin(sine) / kRadians;
  // Near an X of 90 or -90 degrees, the turns about y and z share an axis, so Y takes both and Z
  // stays 0.
  if (std::abs(sine) > 0.99999f) {
    degrees.Y = std::atan2(2 * (W * Y - X * Z), 1 - 2 * (Y * Y + Z * Z)) / kRadians;
  } else {
    degrees.Y = std::atan2(2 * (X * Z + W * Y), 1 - 2 * (X * X + Y * Y)) / kRadians;
    degrees.Z = std::atan2(2 * (X * Y + W * Z), 1 - 2 * (X * X + Z * Z)) / kRadians;
  }
  return {Positive(degrees.X), Positive(degrees.Y), Positive(degrees.Z)};
}

Quaternion operator*(const Quaternion& a, const Quaternion& b) {
  return {a.W * b.X + a.X * b.W + a.Y * b.Z - a.Z * b.Y, a.W * b.Y + a.Y * b.W + a.Z * b.X - a.X * b.Z,
          a.W * b.Z + a.Z * b.W + a.X * b.Y - a.Y * b.X, a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z};
}

Vector3 operator*(const Quaternion& rotation, Vector3 point) {
  const Vector3 axis{rotation.X, rotation.Y, rotation.Z};
  const Vector3 twice = Cross(axis, point) * 2;
  return point + twice * rotation.W + Cross(axis, twice);
}

Quaternion Slerp(const Quaternion& from, const Quaternion& to, float progress) {
  float cosine = from.X * to.X + from.Y * to.Y + from.Z * to.Z + from.W * to.W;
  const float sign = cosine < 0 ? -1.0f : 1.0f;  // the shorter way round
  cosine *= sign;
  float a = 1 - progress, b = progress;
  // Nearly equal rotations have an angle whose sine is almost 0, so they keep the linear weights;
  // normalising below restores the unit length.
  if (cosine < 0.9995f) {
    const float angle = std::acos(cosine);
    a = std::sin(a * angle) / std::sin(angle);
    b = std::sin(b * angle) / std::sin(angle);
  }
  b *= sign;
  Quaternion mixed{from.X * a + to.X * b, from.Y * a + to.Y * b, from.Z * a + to.Z * b, from.W * a + to.W * b};
  const float length = std::sqrt(mixed.X * mixed.X + mixed.Y * mixed.Y + mixed.Z * mixed.Z + mixed.W * mixed.W);
  return {mixed.X / length, mixed.Y / length, mixed.Z / length, mixed.W / length};
}

Color32::Color32(const Color& color) {
  // Clamping first keeps the result within a byte: 1.2 becomes 255 instead of wrapping around.
  const auto channel = [](float value) { return static_cast<std::uint8_t>(std::lrint(Clamp01(value) * 255)); };
  R = channel(color.R);
  G = channel(color.G);
  B = channel(color.B);
  A = channel(color.A);
}

Color Lerp(const Color& from, const Color& to, float progress) {
  return {Lerp(from.R, to.R, progress), Lerp(from.G, to.G, progress), Lerp(from.B, to.B, progress),
          Lerp(from.A, to.A, progress)};
}

}  // namespace qs
