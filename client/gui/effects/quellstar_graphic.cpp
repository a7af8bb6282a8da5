/*
 * Draws random strands that stay the same from one redraw to the next, because Draw starts a new
 * generator from the seed each time. For each configuration it picks the ends and the thickness,
 * generates the strand's points and hands them to the line generator.
 */
#include "client/gui/effects/quellstar_graphic.h"

#include "engine/device/seeded_random.h"

namespace qs::effects {
namespace {

Vector2 PointBetween(Vector2 min, Vector2 max, IRandom& random) {
  const float x = random.Real(min.X, max.X);
  return {x, random.Real(min.Y, max.Y)};
}

}  // namespace

// Keep the order of the random calls: changing it changes the look of every seed.
void QuellstarGraphic::Draw(VertexBuffer& buffer) {
  _lineMeshGenerator.ApplySettings(nullptr, *Tint, UvOffset);
  SeededRandom random(static_cast<std::uint32_t>(*ZarnelSettings->Seed));
  for (const auto& configuration : BranchConfigurations) {
    _branchGenerator.ApplyConfiguration(configuration.Get());
    const Vector2 start = PointBetween(StartPointMin, StartPointMax, random);
    const Vector2 end = PointBetween(EndPointMin, EndPointMax, random);
    const float thickness =
        random.Real(configuration->MinThickness, configuration->MaxThickness) * ZarnelSettings->Thickness;
    // A strand that is too thin has already used five random numbers, but none for its shape and
    // row, so a different minimum can also change the strands after it.
    if (thickness < ZarnelSettings->MinimumThickness) continue;

    _strand.clear();
    _branchGenerator.Generate(_strand, start, end, thickness, configuration->MaximumSubdivisions, random);
    _lineMeshGenerator.SetTile(random.Integer(0, YTileUsedCount), YTileCount);
    _lineMeshGenerator.CreateLine(buffer, _strand, HasStartCap, HasEndCap);
  }
}

}  // namespace qs::effects
