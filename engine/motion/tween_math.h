#pragma once

#include <cstdint>

#include "engine/math.h"

// What a tween must be able to do with the values that it moves. A type of its own joins in by overloads beside it.
namespace qs {

// The value after a share of the way; exact at both ends. A share beyond 1 goes on in the same direction. Whole numbers
// are the nearest ones and stay within their range.
float Blend(float from, float to, double share);
double Blend(double from, double to, double share);
std::int32_t Blend(std::int32_t from, std::int32_t to, double share);
std::int64_t Blend(std::int64_t from, std::int64_t to, double share);
Vector2 Blend(Vector2 from, Vector2 to, double share);
Vector3 Blend(Vector3 from, Vector3 to, double share);
Color Blend(const Color& from, const Color& to, double share);
Quaternion Blend(const Quaternion& from, const Quaternion& to, double share);

// Where a way that leads from zero to `way` ends when it begins at `from`.
float Follow(float from, float way);
double Follow(double from, double way);
std::int32_t Follow(std::int32_t from, std::int32_t way);
std::int64_t Follow(std::int64_t from, std::int64_t way);
Vector2 Follow(Vector2 from, Vector2 way);
Vector3 Follow(Vector3 from, Vector3 way);
Color Follow(const Color& from, const Color& way);
Quaternion Follow(const Quaternion& from, const Quaternion& way);

// The way between two values, as Follow() takes it.
float WayBetween(float from, float to);
double WayBetween(double from, double to);
std::int32_t WayBetween(std::int32_t from, std::int32_t to);
std::int64_t WayBetween(std::int64_t from, std::int64_t to);
Vector2 WayBetween(Vector2 from, Vector2 to);
Vector3 WayBetween(Vector3 from, Vector3 to);
Color WayBetween(const Color& from, const Color& to);
Quaternion WayBetween(const Quaternion& from, const Quaternion& to);

// How long that way is, for tweens that are given a speed. Rotations are measured in degrees.
double LengthOf(double way);
double LengthOf(Vector2 way);
double LengthOf(Vector3 way);
double LengthOf(const Color& way);
double LengthOf(const Quaternion& way);

}  // namespace qs
