/*
 * Turns a straight line into a jagged strand in two stages. Generate first appends evenly spaced
 * points with their final thickness, then moves the points between the two ends sideways, while
 * the ends stay in place.
 */
#include "client/gui/effects/zarnel_branch_generator.h"

#include <algorithm>

#include "client/gui/effects/zarnel_branch_configuration.h"
#include "engine/device/random.h"

namespace qs::effects {
namespace {

constexpr int kMostPasses = 16;  // each pass doubles the points; 16 give more than a screen has pixels across

int CountPasses(float length, float thickness, int maximum) {
  // This is minus infinity for a zero-length line, so it is clamped before the conversion to int.
  const float fitting = std::floor(std::log2(2 * length / thickness));
  if (!(fitting > 1)) return 1;
  // Length 100, thickness 10 and a maximum of 5 give log2(20), rounded down to 4 passes. A maximum
  // of 0 still gives one pass.
  return std::max(1, std::min(maximum, static_cast<int>(std::min<float>(fitting, kMostPasses))));
}

}  // namespace

void ZarnelBranchGenerator::Generate(std::vector<LineElement>& elements, Vector2 start, Vector2 end, float thickness,
                                     int maximumSubdivisions, IRandom& random) const {
  if (!_configuration || maximumSubdivisions < 0 || thickness <= 0) return;
  const std::size_t segments = std::size_t{1} << CountPasses((end - start).Length(), thickness, maximumSubdivisions);
  for (std::size_t i = 0; i <= segments; ++i) {
    const float share = static_cast<float>(i) / static_cast<float>(segments);
    elements.push_back({Lerp(start, end, share), _configuration->ThicknessCurve->Evaluate(share) * thickness});
  }
  // Coarse steps come first, because a midpoint is placed between neighbours that have already
  // moved: with 4 segments, point 2 moves before 1 and 3.
  for (std::size_t step = segments; step > 1; step /= 2) {
    for (std::size_t i = 0; i < segments; i += step) {
      elements[i + step / 2].Position = DisplacedMidpoint(elements[i].Position, elements[i + step].Position, random);
    }
  }
}

Vector2 ZarnelBranchGenerator::DisplacedMidpoint(Vector2 a, Vector2 b, IRandom& random) const {
  const Vector2 middle = (a + b) / 2;
  // Ends 10 apart and a Jaggedness of 0.33 allow 1.65 to either side, so shorter pieces move less.
  const float reach = (a - middle).Length() * _configuration->Jaggedness;
  const Vector2 along = DirectionBetween(a, b);
  return middle + Vector2{along.Y, -along.X} * random.Real(-reach, reach);
}

}  // namespace qs::effects
