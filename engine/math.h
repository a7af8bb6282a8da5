/*
 * Small value types for positions, rotations, colours and areas, with their short arithmetic
 * inline. They own nothing and compare exactly, member by member, so two results that differ by a
 * rounding error are unequal. A Vector2 turns into a Vector3 and a Color into a Color32 without a
 * cast. Default values are neutral: zero vectors, the identity rotation, opaque white.
 */
#pragma once

#include <cmath>
#include <cstdint>

namespace qs {

struct Vector2 {
  float X = 0, Y = 0;

  friend constexpr bool operator==(const Vector2&, const Vector2&) = default;
  friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.X + b.X, a.Y + b.Y}; }
  friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.X - b.X, a.Y - b.Y}; }
  friend constexpr Vector2 operator*(Vector2 a, Vector2 b) { return {a.X * b.X, a.Y * b.Y}; }
  friend constexpr Vector2 operator*(Vector2 a, float factor) { return {a.X * factor, a.Y * factor}; }
  friend constexpr Vector2 operator/(Vector2 a, float divisor) { return {a.X / divisor, a.Y / divisor}; }
  constexpr Vector2 operator-() const { return {-X, -Y}; }
  float Length() const { return std::hypot(X, Y); }
};

struct Vector3 {
  float X = 0, Y = 0, Z = 0;

  constexpr Vector3() = default;
  constexpr Vector3(float x, float y, float z = 0) : X(x), Y(y), Z(z) {}
  // Implicit, so a Vector2 can be passed where a Vector3 is expected; Z keeps its default of 0.
  constexpr Vector3(Vector2 flat) : X(flat.X), Y(flat.Y) {}
  constexpr Vector2 Flat() const { return {X, Y}; }

  friend constexpr bool operator==(const Vector3&, const Vector3&) = default;
  friend constexpr Vector3 operator+(Vector3 a, Vector3 b) { return {a.X + b.X, a.Y + b.Y, a.Z + b.Z}; }
  friend constexpr Vector3 operator-(Vector3 a, Vector3 b) { return {a.X - b.X, a.Y - b.Y, a.Z - b.Z}; }
  // Scales each axis by its own factor: (1, 2, 3) * (2, 2, 0) is (2, 4, 0). Dot and Cross are the
  // geometric products.
  friend constexpr Vector3 operator*(Vector3 a, Vector3 b) { return {a.X * b.X, a.Y * b.Y, a.Z * b.Z}; }
  friend constexpr Vector3 operator*(Vector3 a, float factor) { return {a.X * factor, a.Y * factor, a.Z * factor}; }
  friend constexpr Vector3 operator/(Vector3 a, float divisor) { return {a.X / divisor, a.Y / divisor, a.Z / divisor}; }
  constexpr Vector3 operator-() const { return {-X, -Y, -Z}; }
  float Length() const { return std::sqrt(X * X + Y * Y + Z * Z); }
  Vector3 Normalised() const;
};
float Dot(Vector3 a, Vector3 b);
Vector3 Cross(Vector3 a, Vector3 b);

struct Vector4 {
  float X = 0, Y = 0, Z = 0, W = 0;
  friend constexpr bool operator==(const Vector4&, const Vector4&) = default;
};

// A rotation. Angles are in degrees; ToEuler returns them in [0, 360).
struct Quaternion {
  // X, Y and Z hold the axis times the sine of half the angle, W the cosine, so the default turns
  // nothing.
  float X = 0, Y = 0, Z = 0, W = 1;

  static Quaternion Euler(Vector3 degrees);  // about z, then x, then y
  static Quaternion AxisAngle(Vector3 axis, float degrees);
  static Quaternion LookAt(Vector3 forward, Vector3 up = {0, 1, 0});
  Vector3 ToEuler() const;
  // Negating the axis reverses the turn. This is the inverse at unit length only, since nothing is
  // divided by the squared length.
  constexpr Quaternion Inverse() const { return {-X, -Y, -Z, W}; }

  friend constexpr bool operator==(const Quaternion&, const Quaternion&) = default;
  friend Quaternion operator*(const Quaternion& a, const Quaternion& b);
  friend Vector3 operator*(const Quaternion& rotation, Vector3 point);
};
Quaternion Slerp(const Quaternion& from, const Quaternion& to, float progress);

struct Color {
  float R = 1, G = 1, B = 1, A = 1;

  friend constexpr bool operator==(const Color&, const Color&) = default;
  constexpr Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }
};

// Eight bits per channel, as stored in vertices.
struct Color32 {
  std::uint8_t R = 255, G = 255, B = 255, A = 255;

  Color32() = default;
  constexpr Color32(std::uint8_t r, std::uint8_t g, std::uint8_t b, std::uint8_t a = 255) : R(r), G(g), B(b), A(a) {}
  // Implicit but lossy: channels are clamped to 0 to 1 and rounded to one of 256 values.
  Color32(const Color& color);
  friend constexpr bool operator==(const Color32&, const Color32&) = default;
};

struct Rectangle {
  float X = 0, Y = 0, Width = 0, Height = 0;

  constexpr float XMax() const { return X + Width; }
  constexpr float YMax() const { return Y + Height; }
  constexpr Vector2 Min() const { return {X, Y}; }
  constexpr Vector2 Size() const { return {Width, Height}; }
  constexpr Vector2 Center() const { return {X + Width / 2, Y + Height / 2}; }
  // The far edges are excluded, so a point on the border between two adjoining rectangles is in
  // just one of them: with X 0 and Width 10, 0 is inside and 10 is not. A rectangle of zero or
  // negative size contains nothing.
  constexpr bool Contains(Vector2 point) const {
    return point.X >= X && point.X < XMax() && point.Y >= Y && point.Y < YMax();
  }
  friend constexpr bool operator==(const Rectangle&, const Rectangle&) = default;
};

constexpr float Clamp01(float value) { return value < 0 ? 0 : value > 1 ? 1 : value; }
// Progress is not clamped: from 10 to 20, 0.5 gives 15 and 1.5 gives 25. Pass it through Clamp01
// first where the result must stay between the ends.
constexpr float Lerp(float from, float to, float progress) { return from + (to - from) * progress; }
constexpr Vector2 Lerp(Vector2 from, Vector2 to, float progress) { return from + (to - from) * progress; }
constexpr Vector3 Lerp(Vector3 from, Vector3 to, float progress) { return from + (to - from) * progress; }
Color Lerp(const Color& from, const Color& to, float progress);

}  // namespace qs
