/*
 * Draws a bolt by recursion, one level per configuration. DrawBranch generates the strands of a
 * level and adds them to the buffer, then DrawSubBranches picks forks on the last strand drawn and
 * calls DrawBranch for the next level. One random generator, seeded anew in each Draw, runs
 * through the whole recursion, so a redraw with the same settings repeats the same bolt.
 */
#include "client/gui/effects/zarnel_graphic.h"

#include <algorithm>
#include <numbers>

#include "engine/device/seeded_random.h"

namespace qs::effects {
namespace {

Vector2 Turned(Vector2 direction, float radians) {
  const float cosine = std::cos(radians), sine = std::sin(radians);
  return {direction.X * cosine - direction.Y * sine, direction.X * sine + direction.Y * cosine};
}

}  // namespace

// Keep the order of the random calls: changing it changes the look of every seed.
void ZarnelGraphic::Draw(VertexBuffer& buffer) {
  _lineMeshGenerator.ApplySettings(Sprite.Get().get(), *Tint, UvOffset);
  // Sized before the recursion starts, because the methods below hold references into this list
  // while deeper levels fill their own entries.
  _strands.resize(BranchConfigurations.size());
  SeededRandom random(static_cast<std::uint32_t>(*ZarnelSettings->Seed));
  DrawBranch(buffer, random, 0, StartPoint, EndPoint, ZarnelSettings->Thickness);
}

void ZarnelGraphic::DrawBranch(VertexBuffer& buffer, IRandom& random, std::size_t level, Vector2 start, Vector2 end,
                               float thickness) {
  if (level >= BranchConfigurations.size()) return;
  const auto& configuration = BranchConfigurations[level];
  _branchGenerator.ApplyConfiguration(configuration.Get());
  std::vector<LineElement>& strand = _strands[level];
  strand.clear();
  for (int i = 0; i < configuration->Instances; ++i) {
    const float own = random.Real(configuration->MinThickness, configuration->MaxThickness) * thickness;
    // The random number has been drawn by now, so a skipped strand still advances the sequence.
    // The list keeps the strand drawn before it.
    if (own < ZarnelSettings->MinimumThickness) continue;
    strand.clear();
    _branchGenerator.Generate(strand, start, end, own, configuration->MaximumSubdivisions, random);
    _lineMeshGenerator.CreateLine(buffer, strand, HasStartCap, HasEndCap);
  }
  // The list is still empty if each strand was too thin, and then there is nothing to fork from.
  if (strand.size() > 1) DrawSubBranches(buffer, random, level);
}

// Each branch forks off within its own section of the strand, so that the branches are spread out.
void ZarnelGraphic::DrawSubBranches(VertexBuffer& buffer, IRandom& random, std::size_t level) {
  const ZarnelBranchConfiguration& configuration = *BranchConfigurations[level];
  const std::vector<LineElement>& strand = _strands[level];
  const int last = static_cast<int>(strand.size()) - 1;
  // Capped at the number of segments, so that the stretch below is at least 1.
  const int count =
      std::min(random.Integer(configuration.SubBranchCountMin, configuration.SubBranchCountMax + 1), last);
  if (count < 1) return;

  const int stretch = last / count;
  const float span = (strand.back().Position - strand.front().Position).Length();
  const float widestTurn = configuration.BranchRotationFactor * std::numbers::pi_v<float>;
  for (int i = 0; i < count; ++i) {
    // With 17 points and 4 branches the stretch is 4, and the sections start at points 1, 5, 9 and
    // 13. Point 0 is left out because the direction needs a point before the fork.
    const int index = random.Integer(1 + i * stretch, (i + 1) * stretch);
    const float share = random.Real(configuration.MinBranchLength, configuration.MaxBranchLength);
    const float turn = random.Real(-widestTurn, widestTurn);

    const LineElement& fork = strand[index];
    const Vector2 direction = Turned(DirectionBetween(strand[index - 1].Position, fork.Position), turn);
    // A span of 100, a share of 0.1 and a curve value of 0.75 give a branch of length 7.5.
    const float length =
        span * share * configuration.BranchLengthCurve->Evaluate(static_cast<float>(index) / static_cast<float>(last));
    DrawBranch(buffer, random, level + 1, fork.Position, fork.Position + direction * length, fork.Thickness);
  }
}

}  // namespace qs::effects
