/*
 * Checks the coarser levels that LevelBuilder makes for a mesh. A level holds only triangle
 * indices into the mesh's own vertices, so the tests measure shape and area through the original
 * mesh. Globes show the error bound and the effect of colours, separate leaves show that thin
 * parts survive, and the last test starts the building from within a world.
 */
#include "GlobeMesh.h"
#include "engine/scene/World.h"
#include "geometry/simplify/LevelBuilder.h"
#include "support/TempFolder.h"
#include <gtest/gtest.h>

using namespace game;
using namespace engine;

namespace {

float AreaOf(const Mesh& mesh, const std::vector<std::int32_t>& triangles) {
    float area = 0;
    for (std::size_t i = 0; i < triangles.size(); i += 3) {
        auto corner = [&](std::size_t index) { return mesh.Vertices()[std::size_t(triangles[i + index])]; };
        area += Vector3::Cross(corner(1) - corner(0), corner(2) - corner(0)).Magnitude() / 2;
    }
    return area;
}

/// Leaves that stand apart, each a flat strip with a front and a back at the same places.
Ref<Mesh> Leaves(int count) {
    // Nine rings a quarter apart make a strip 2 high and 0.2 wide, with eight squares on each
    // side.
    constexpr int Rings = 9;
    std::vector<Vector3> vertices;
    std::vector<std::int32_t> triangles;
    for (int leaf = 0; leaf < count; ++leaf)
        for (auto isFront : {true, false})
            for (int ring = 0; ring < Rings; ++ring) {
                // Front and back get vertices of their own at equal places, so their normals can
                // point opposite ways.
                for (auto side : {0.0f, 0.2f}) vertices.emplace_back(float(leaf) + side, float(ring) / 4, 0);
                auto left = std::int32_t(vertices.size()) - 2, right = left + 1;
                // The first ring has no ring below it to join.
                if (ring == 0) continue;
                if (isFront) triangles.insert(triangles.end(), {left - 2, left, right, left - 2, right, right - 2});
                else triangles.insert(triangles.end(), {left - 2, right, left, left - 2, right - 2, right});
            }
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetTriangles(triangles);
    mesh->RecalculateNormals();
    return mesh;
}

}

TEST(LevelBuilder, MovesTheSurfaceByNoMoreThanTheErrorOfALevel) {
    auto mesh = GlobeMesh(64, 32).ToMesh();
    auto levels = LevelBuilder::Build(*mesh);
    ASSERT_GE(levels.size(), 3u);
    // The first level is compared with the mesh itself, and each later one with the level before
    // it.
    auto former = mesh->Triangles(0).size();
    for (auto& level : levels) {
        SCOPED_TRACE(level.error);
        auto& triangles = level.subMeshes.at(0);
        EXPECT_LT(triangles.size(), former);
        former = triangles.size();
        for (std::size_t i = 0; i < triangles.size(); i += 3) {
            auto corner = [&](std::size_t index) { return mesh->Vertices()[std::size_t(triangles[i + index])]; };
            // The vertices lie on the ball of radius 1, so a triangle's centre sinks inside as the
            // triangle grows. The 0.003 leaves room for the triangles of the full mesh, whose
            // centres already lie about 0.002 deep at 64 columns.
            EXPECT_NEAR(((corner(0) + corner(1) + corner(2)) / 3).Magnitude(), 1, 2 * level.error + 0.003f);
        }
    }
    EXPECT_LT(former, mesh->Triangles(0).size() / 10);
}

TEST(LevelBuilder, LosesNoLeaf) {
    constexpr int Count = 5;
    auto mesh = Leaves(Count);
    auto levels = LevelBuilder::Build(*mesh, {.twoSided = true});
    ASSERT_FALSE(levels.empty());
    for (auto& level : levels) {
        // Thirty indices, enough for one triangle for each side of the five leaves.
        EXPECT_GE(level.subMeshes.at(0).size(), std::size_t(Count * 2 * 3));
        EXPECT_GT(AreaOf(*mesh, level.subMeshes.at(0)), 0.74f * AreaOf(*mesh, mesh->Triangles(0)));
    }
    // A flat strip needs no more than its four corners a side, so the coarsest level should end at
    // 5 * 2 * 6 = 60 indices.
    EXPECT_EQ(levels.back().subMeshes.at(0).size(), std::size_t(Count * 2 * 6)) << "two triangles for each side of a flat strip";
}

TEST(LevelBuilder, KeepsPatternsInTheColours) {
    auto mesh = GlobeMesh(64, 32).ToMesh();
    std::vector<Color> colours;
    // The colour changes abruptly at the equator, where the shape alone gives no reason to keep
    // triangles. With colourRelief the second level must keep more of them.
    for (auto& vertex : mesh->Vertices()) colours.push_back(vertex.y > 0 ? Color::white : Color::black);
    mesh->SetColors(std::span<const Color>(colours));
    auto plain = LevelBuilder::Build(*mesh), patterned = LevelBuilder::Build(*mesh, {.colourRelief = 0.3f});
    EXPECT_GT(patterned.at(1).subMeshes.at(0).size(), plain.at(1).subMeshes.at(0).size());
}

TEST(LevelBuilder, WorksOnAnotherThreadWhereAWorldDraws) {
    // Declared before the world, so the folder is removed only after the world is gone.
    TempFolder folder;
    World world{Application::Below(folder.path)};
    auto mesh = GlobeMesh(32, 16).ToMesh();
    LevelBuilder::Start(*mesh);
    EXPECT_EQ(mesh->Levels(), nullptr) << "nothing is drawn";
    // Once the world draws, Start leaves a result on the mesh, and Get must yield as many levels
    // as a direct Build.
    world.drawMode = DrawMode::OnRequest;
    LevelBuilder::Start(*mesh);
    ASSERT_TRUE(mesh->Levels());
    EXPECT_EQ(mesh->Levels()->Get().size(), LevelBuilder::Build(*mesh).size());
}
