/*
 * Compares points and lists of points within a distance, prints both sides in readable form when
 * they differ, and puts boxes on a test stage's canvas.
 */
#pragma once

#include <gmock/gmock.h>

#include <ostream>
#include <vector>

#include "engine/math.h"
#include "engine/testing/stage.h"

namespace qs {

// GoogleTest finds PrintTo through argument-dependent lookup, so it has to stand in the namespace
// of the vector types.
inline void PrintTo(const Vector3& point, std::ostream* out) {
  *out << "(" << point.X << ", " << point.Y << ", " << point.Z << ")";
}
inline void PrintTo(const Vector2& point, std::ostream* out) { PrintTo(Vector3(point), out); }

}  // namespace qs

namespace qs::effects {

inline testing::AssertionResult IsAt(Vector3 actual, Vector3 expected, float tolerance = 0.01f) {
  if ((actual - expected).Length() <= tolerance) return testing::AssertionSuccess();
  return testing::AssertionFailure() << testing::PrintToString(actual) << " is not "
                                     << testing::PrintToString(expected);
}

inline testing::AssertionResult AreAt(const std::vector<Vector3>& actual, const std::vector<Vector3>& expected) {
  bool isSame = actual.size() == expected.size();
  // The sizes are compared first because the loop indexes both lists by the length of one. It
  // stops at the first mismatch, and the message then shows both lists whole.
  for (std::size_t i = 0; isSame && i < actual.size(); ++i) isSame = IsAt(actual[i], expected[i]);
  if (isSame) return testing::AssertionSuccess();
  return testing::AssertionFailure() << testing::PrintToString(actual) << " are not "
                                     << testing::PrintToString(expected);
}

// Adds an object of this size at the centre of the canvas.
inline GameObject& AddBox(Stage& stage, Vector2 size = {}) {
  GameObject& object = stage.Canvas().AddChild("Box");
  object.Rect().SetSizeDelta(size);
  return object;
}

}  // namespace qs::effects
