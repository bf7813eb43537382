"""Everything Kelpwick does outside its window: sound, words, voices and documents."""
