#include <cstdio>

int main() {
    std::puts("The tanks are empty.");
}
