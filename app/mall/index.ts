/** Merchants learn from the same articles. */
export { default as ArticleListPage } from './articles/ArticleListPage.vue'
