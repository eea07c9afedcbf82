#include "rendering/RenderManager.h"
#include "scenes/pictures/DefinitionItemSource.h"
#include "support/SceneTest.h"

namespace game {

using namespace engine;

struct DefinitionItemSourceTest : SceneTest {
    struct Definition final : IIdentified {
        const TypedValue& GetIdentity() const override { return identity; }
        const TypedValue identity{IdentityKind::SupplyModel, "Salt"};
    };
    struct Owner final : IContextHolder {
        explicit Owner(ServiceContainer& context) : context(context) {}
        ServiceContainer* FindContext() const override { return &context; }
        ServiceContainer& context;
    };
    static Ref<Sprite> NewSprite() { return New<Sprite>(New<Texture2D>(1, 1), Rect{0, 0, 1, 1}); }
};

TEST_F(DefinitionItemSourceTest, ItemsWithoutAPictureShareOneSpriteAndNeverDestroyIt) {
    auto manager = Add<RenderManager>();
    manager->defaultItemSprite = NewSprite();
    SharedImageItemSource source(New<Definition>(), New<Owner>(services));
    auto item = source.CreateItem();
    EXPECT_NE(item, source.CreateItem());
    EXPECT_EQ(item->key, TypedValue(IdentityKind::Style, "Salt"));
    EXPECT_EQ(&item->context, &services);
    EXPECT_EQ(item->sprite, manager->defaultItemSprite);
    item->Release();
    EXPECT_TRUE(Alive(item->sprite) && Alive(item->sprite->texture));

    DefinitionListItem own(services, {}, NewSprite());
    own.ownsTexture = true;
    own.Release();
    EXPECT_TRUE(Alive(own.sprite) && !Alive(own.sprite->texture));
}

}
