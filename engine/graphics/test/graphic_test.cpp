/*
 * Checks when a graphic rebuilds its mesh and whose material it changes, and how materials read
 * and copy their values. Box counts its drawings, so the tests can tell a stored mesh from a new
 * one, while Lift changes a mesh after it is drawn.
 */
#include "engine/graphics/graphic.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs {
namespace {

// Draws a quad from two opposite corners, each used twice. Vertices 0 and 1 are the lower left, 2
// and 3 the upper right, so vertex 2 shows the size.
class Box : public Graphic {
 public:
  int Drawings = 0;

  void Draw(VertexBuffer& mesh) override {
    ++Drawings;
    const Rectangle area = Rect().LocalRectangle();
    Vertex corner;
    corner.Tint = *Tint;
    corner.Position = area.Min();
    Vertex opposite = corner;
    opposite.Position = area.Min() + area.Size();
    mesh.AddQuad({corner, corner, opposite, opposite});
  }
};

// Raises the mesh by far more than the box's height, so its effect cannot be mistaken for a change
// of size.
class Lift : public MeshModifier {
 public:
  void Modify(VertexBuffer& mesh) override {
    for (Vertex& each : mesh.Vertices) each.Position.Y += 100;
  }
};

class GraphicTest : public testing::Test {
 protected:
  std::shared_ptr<Engine> _engine = Make<Engine>();
  Box& _box = _engine->GetScene().Create("box").Add<Box>();
};

TEST_F(GraphicTest, BuildsItsMeshOnlyWhenSomethingChanged) {
  _box.Rect().SetSizeDelta({20, 10});
  // A box of 20 by 10 around its centre has its upper right corner at (10, 5).
  EXPECT_EQ(_box.GetMesh().Vertices[2].Position, Vector3(10, 5));
  EXPECT_EQ(_box.GetMesh().Triangles, (std::vector{0, 1, 2, 2, 3, 0}));
  // Both calls of GetMesh above share one drawing.
  EXPECT_EQ(_box.Drawings, 1);

  _box.SetAlpha(0);
  EXPECT_EQ(_box.GetMesh().Vertices[0].Tint, Color32(255, 255, 255, 0));
  _box.Rect().SetSizeDelta({40, 10});
  EXPECT_EQ(_box.GetMesh().Vertices[2].Position, Vector3(20, 5));

  Lift& lift = _box.Owner().Add<Lift>();
  EXPECT_EQ(_box.GetMesh().Vertices[2].Position, Vector3(20, 105));
  lift.SetEnabled(false);
  // The lift is gone because the mesh is drawn anew, not changed back.
  EXPECT_EQ(_box.GetMesh().Vertices[2].Position, Vector3(20, 5));
  // One drawing at first, then one each for the opacity, the size, the added modifier and the
  // disabled one.
  EXPECT_EQ(_box.Drawings, 5);
}

TEST_F(GraphicTest, ChangesItsOwnMaterialOnly) {
  const auto shared = Make<Material>("Bolt");
  shared->Set("_Glow", 2.0f);
  _box.SetMaterial(shared);
  Material& own = _box.OwnMaterial();
  own.Set("_Glow", 3.0f);
  // The copy is made once; a second call returns the same material.
  EXPECT_EQ(&own, &_box.OwnMaterial());
  EXPECT_EQ(own.Shader, "Bolt");
  EXPECT_EQ(shared->GetFloat("_Glow"), 2);

  Box& copy = Instantiate(_box, nullptr);
  // A cloned graphic starts out sharing the original's private material, but does not own it. Its
  // first OwnMaterial makes another copy, so the original keeps 3.
  EXPECT_EQ(copy.SharedMaterial().get(), &own);
  copy.OwnMaterial().Set("_Glow", 4.0f);
  EXPECT_EQ(own.GetFloat("_Glow"), 3);

  // Null returns the graphic to the common interface material, which must be copied before it is
  // changed because other graphics use it too.
  _box.SetMaterial(nullptr);
  EXPECT_EQ(_box.SharedMaterial(), Material::ForInterface());
  EXPECT_NE(&_box.OwnMaterial(), Material::ForInterface().get());
}

// Reads through a copy, so it checks both the conversions and that Copy takes values and offsets
// along. An offset alone does not count as a value, and a colour read as an int gives 0.
TEST(MaterialTest, ReadsNumbersAndVectorsAsEitherKind) {
  Material material("Any");
  material.Set("_StencilRef", 3);
  material.Set("_Color", Color{0.5f, 0, 0, 1});
  material.SetTextureOffset("_MainTex", {0.25f, 0});
  const auto copy = material.Copy();
  EXPECT_EQ(copy->GetFloat("_StencilRef"), 3);
  EXPECT_EQ(copy->GetVector("_Color"), Vector4(0.5f, 0, 0, 1));
  EXPECT_EQ(copy->GetTextureOffset("_MainTex"), Vector2(0.25f, 0));
  EXPECT_FALSE(copy->Has("_MainTex"));
  EXPECT_EQ(copy->GetInt("_Color"), 0);
  EXPECT_EQ(copy->GetTexture("_None"), nullptr);
}

}  // namespace
}  // namespace qs
