#pragma once

#include <cstdint>

#include "engine/math.h"

// The operations that a tween needs on its values. To tween another type, add overloads next to that type.
namespace qs {

// Interpolates between two values; exact at both ends. A share beyond 1 extrapolates. Integers are rounded to the
// nearest value and clamped to their type's range.
float Blend(float from, float to, double share);
double Blend(double from, double to, double share);
std::int32_t Blend(std::int32_t from, std::int32_t to, double share);
std::int64_t Blend(std::int64_t from, std::int64_t to, double share);
Vector2 Blend(Vector2 from, Vector2 to, double share);
Vector3 Blend(Vector3 from, Vector3 to, double share);
Color Blend(const Color& from, const Color& to, double share);
Quaternion Blend(const Quaternion& from, const Quaternion& to, double share);

// Applies the offset `way` to `from`.
float Follow(float from, float way);
double Follow(double from, double way);
std::int32_t Follow(std::int32_t from, std::int32_t way);
std::int64_t Follow(std::int64_t from, std::int64_t way);
Vector2 Follow(Vector2 from, Vector2 way);
Vector3 Follow(Vector3 from, Vector3 way);
Color Follow(const Color& from, const Color& way);
Quaternion Follow(const Quaternion& from, const Quaternion& way);

// The offset between two values, as Follow() takes it.
float WayBetween(float from, float to);
double WayBetween(double from, double to);
std::int32_t WayBetween(std::int32_t from, std::int32_t to);
std::int64_t WayBetween(std::int64_t from, std::int64_t to);
Vector2 WayBetween(Vector2 from, Vector2 to);
Vector3 WayBetween(Vector3 from, Vector3 to);
Color WayBetween(const Color& from, const Color& to);
Quaternion WayBetween(const Quaternion& from, const Quaternion& to);

// The length of an offset, for speed-based tweens. Rotations are measured in degrees.
double LengthOf(double way);
double LengthOf(Vector2 way);
double LengthOf(Vector3 way);
double LengthOf(const Color& way);
double LengthOf(const Quaternion& way);

}  // namespace qs
